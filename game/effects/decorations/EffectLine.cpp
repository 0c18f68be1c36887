/*
 * Collects the line renderers below the object at the start; SetPos and ResetTrail then fill or
 * empty all of them alike.
 */
#include "game/effects/decorations/EffectLine.h"

#include "engine/base/Random.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"

namespace game {

std::vector<Vector3> Crackle::Points(Vector3 start, Vector3 end) const {
    const Vector3 way = end - start, side = (q * way).Normalised();
    // 3 units at density 1 give 9 pieces, so 8 strayed points between the ends. At 1 piece or
    // fewer the loop adds none, so a length of zero never divides.
    const float pieces = way.LengthSquared() * density;
    std::vector<Vector3> points{start};
    for (int k = 1; float(k) < pieces; ++k)
        points.push_back(start + way / pieces * float(k) + side * Random::Float(-dis, dis));
    points.push_back(end);
    return points;
}

COMPONENT_FIELDS(EffectLine) {}

void EffectLine::OnStart() { lines = GetAllBelow<LineRenderer>(); }

void EffectLine::ResetTrail() {
    for (const Ref<LineRenderer>& line : lines) line->SetPointCount(0);
}

void EffectLine::SetPos(Vector3 start, Vector3 end) {
    for (const Ref<LineRenderer>& line : lines) line->SetPoints({start, end});
}

} // namespace game
