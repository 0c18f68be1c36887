/*
 * Plays one scenario animation on the robot when he enters the trigger. The refusals come before
 * the first lock and before interacted is set, so an entry that is turned away changes nothing,
 * and a later one can still play.
 */
#include "game/levels/scenes/ScenarioAnimaArea.h"

#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/ExpressionController.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/text/ValueTables.h"

namespace game {

COMPONENT_FIELDS(ScenarioAnimaArea) {
    FIELD(Lockeds, "_Lockeds");
    FIELD(m_AnimaStateId, "_AnimaStateId");
    FIELD(isCoerce, "isCoerce");
    FIELD(OverTimer, "OverTimer");
}

void ScenarioAnimaArea::OnTriggerEnter(Collider& other) {
    const Ref<ZephrinCharacterController> robot = RobotIn(other);
    if (interacted || !robot || robot->m_Type != CharacterType::Zephrin || robot->IsDie()) return;
    if (robot->IsLock(Locked::State)) return; // as in the walker: it would lock him, and show nothing
    if (robot->m_StateManager->IsIn(StateType::Catched)) return; // whoever carries him would go on alone
    for (const Locked flag : Lockeds) robot->Lock(flag, true);
    // Filled by position, with isCoerce first among the flags, so the order has to stay as the
    // scenario reads it.
    const Util::BagData bag{{isCoerce, true, false, false}, {int(m_AnimaStateId)}, {OverTimer}, {}};
    robot->Scenario(ScenarioType::Animators, bag, ExpressionId::Idle, {});
    interacted = true;
}

} // namespace game
