/*
 * Turns the interact input into a change of state once the load is firmly held: Put when a socket
 * is in reach, HoldToss otherwise. The socket test also stores what it finds, so it runs last,
 * after the input, the load and the Hold state have been checked.
 */
#include "game/skills/TossSkill.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/senses/Detection.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/LayerMgr.h"
#include "game/states/mecha/MechaHoldStates.h"

namespace game {

constexpr float kSocketReach = 3;

COMPONENT_FIELDS(TossSkill) {}

void TossSkill::Updata(float) {
    if (!Actions().Interact || !Data().iHoldObject || States().IsIn(StateType::Put)) return;
    const Ref<MechaHoldDefaultState> hold = States().FinState<MechaHoldDefaultState>(StateType::Hold);
    if (!hold || !hold->tc.IsOver()) return;
    States().SwitchState(ReachesSocket() ? StateType::Put : StateType::HoldToss);
}

bool TossSkill::ReachesSocket() const {
    Ref<IInteractive> socket;
    if (!Motor().IsGrounded() ||
        !Senses().FrontCircleCast(kSocketReach, LayerMgr::InterMask(), socket, {{CharacterType::Socket}}))
        return false;
    const CharacterController& found = *socket->GetCharacterInfo();
    // Compares along x only, and an offset equal to PrepareInteract already refuses.
    if (std::abs(found.Position().x - Character().Position().x) >= found.PrepareInteract) return false;
    if (!socket->CanInteract(InteractiveType::PutIn, m_Character)) return false;
    // Stored after the last test, so a refused socket leaves the current object unchanged.
    Interaction().curInteractObj = socket;
    return true;
}

} // namespace game
