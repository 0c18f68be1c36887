/*
 * Gathers the line renderers below its object once at the start, then hands them both end points
 * together or empties them by setting zero points.
 */
#include "game/skills/effects/EffectLine.h"

#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(EffectLine) {}

void EffectLine::OnStart() { lines = GetAllBelow<LineRenderer>(); }

void EffectLine::ResetTrail() {
    for (const Ref<LineRenderer>& line : lines) line->SetPointCount(0);
}

void EffectLine::SetPos(Vector3 start, Vector3 end) {
    for (const Ref<LineRenderer>& line : lines) line->SetPoints({start, end});
}

} // namespace game
