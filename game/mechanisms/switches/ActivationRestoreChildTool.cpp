/*
 * Switches two lists of objects on request, and undoes this from records taken once in OnStart.
 */
#include "game/mechanisms/switches/ActivationRestoreChildTool.h"

#include "engine/type/Fields.h"
#include "game/characters/input/InputMgr.h"

namespace game {

COMPONENT_FIELDS(ActivationRestoreChildTool) {
    FIELD(Activations, "Activations");
    FIELD(ReActivations, "ReActivations");
    CALL(Activation);
}

void ActivationRestoreChildTool::OnStart() {
    // Only what is below this object is recorded, so a listed object elsewhere is not put back by
    // ResetState.
    for (const Ref<Transform>& each : GetAllBelow<Transform>(true)) list.emplace_back(*each);
}

void ActivationRestoreChildTool::Activation() {
    GameLogicFuncs::SetJoyStickVibration(1, 1);
    SetEachActive(Activations, true);
    // Comes second, so an object in both lists ends up off.
    SetEachActive(ReActivations, false);
}

void ActivationRestoreChildTool::ResetState() {
    for (const RestoreChildInfo& each : list) each.Restore();
}

} // namespace game
