/*
 * Stores the two ends that SetPos gets and gives each line a fresh random shape between them in
 * every frame, until ResetTrail empties the lines and stops the redrawing.
 */
#include "game/effects/decorations/BrokenEffectLine.h"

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
    for (const Ref<LineRenderer>& line : lines) line->SetPoints(Points(str, end));
}

} // namespace game
