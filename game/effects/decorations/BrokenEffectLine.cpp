#include "game/effects/decorations/BrokenEffectLine.h"

#include "engine/base/Random.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(BrokenEffectLine) {
    FIELD(dis, "dis");
    FIELD(density, "density");
    FIELD(str, "str");
    FIELD(end, "end");
    FIELD(isShow, "isShow");
}

void BrokenEffectLine::ResetTrail() {
    EffectLine::ResetTrail();
    isShow = false;
}

void BrokenEffectLine::SetPos(Vector3 from, Vector3 to) {
    str = from;
    end = to;
    isShow = true;
}

void BrokenEffectLine::OnFrame() {
    if (!isShow) return;
    for (const Ref<LineRenderer>& line : lines) line->SetPoints(Crackle());
}

std::vector<Vector3> BrokenEffectLine::Crackle() const {
    const Vector3 way = end - str, side = (q * way).Normalised();
    const float pieces = way.LengthSquared() * density;
    std::vector<Vector3> points{str};
    for (int k = 1; float(k) < pieces; ++k)
        points.push_back(str + way / pieces * float(k) + side * Random::Float(-dis, dis));
    points.push_back(end);
    return points;
}

} // namespace game
