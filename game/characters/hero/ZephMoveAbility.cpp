/*
 * Compares the trigger that the motor touches with the one remembered from the last call, and has
 * the subclass take on or drop an area's parameters only when that changes.
 */
#include "game/characters/hero/ZephMoveAbility.h"

#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(ZephMoveAbility) { FIELD(isAffectedByMovementAreas, "isAffectedByMovementAreas"); }

void ZephMoveAbility::ProcessMovementArea() {
    if (!isAffectedByMovementAreas) return;
    const Ref<SceneObject> trigger = Motor().CollidedTrigger();
    if (!trigger && m_Trigger.WasSet()) { // also when the area went away with its room
        m_Trigger = nullptr;
        RevertMovementParameters();
        OnExitMovementArea.Call();
    } else if (trigger && trigger != m_Trigger) {
        // Remembered even without a MovementArea, so the lookup isn't repeated while he stays in
        // it.
        m_Trigger = trigger;
        const Ref<MovementArea> area = trigger->Get<MovementArea>();
        if (!area) return;
        SetMovementParameters(*area);
        OnEnterMovementArea.Call();
    }
}

} // namespace game
