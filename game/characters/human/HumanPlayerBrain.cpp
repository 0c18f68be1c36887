/*
 * Turns a press of Interact into the Interact state if the thing she stands at allows it, and
 * stops her sideways speed when she is teleported or the AI is switched on or off.
 */
#include "game/characters/human/HumanPlayerBrain.h"

#include "engine/type/Fields.h"
#include "game/characters/human/HumanPlayerController.h"
#include "game/characters/interact/IInteractive.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"

namespace game {

COMPONENT_FIELDS(HumanPlayerBrain) {}

void HumanPlayerBrain::UpdateInput(float dt) {
    CharacterPlayerBrain::UpdateInput(dt);
    if (IsAI() || !characterAction.Interact) return;
    const Ref<IInteractive> thing = m_Character.As<HumanPlayerController>()->GetInteractiveObj();
    if (thing && thing->CanInteract(InteractiveType::Press, m_Character))
        States().SwitchState(StateType::Interact);
}

void HumanPlayerBrain::TeleportTo(Vector3 position) {
    GetTransform().SetPosition(position);
    m_Character.As<HumanPlayerController>()->SetVelocityX(0, false);
}

void HumanPlayerBrain::UseAI(bool use) {
    CharacterPlayerBrain::UseAI(use);
    // Without damping, or she would slide on for a moment under the new control.
    m_Character.As<HumanPlayerController>()->SetVelocityX(0, false);
}

} // namespace game
