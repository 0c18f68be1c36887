/*
 * Puts the robot's hostile copy back at a position and in a state, and launches its AI again only
 * if asked.
 */
#include "game/ai/ZephEnemyAIComponent.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/hero/ZephrinEnemyController.h"

namespace game {

COMPONENT_FIELDS(ZephEnemyAIComponent) {}

void ZephEnemyAIComponent::SetAIState(Vector3 position, StateType sType, int aiIndex, bool isStart) {
    PutBack(position, sType);
    if (isStart) Launch(aiIndex);
}

void ZephEnemyAIComponent::Place(Vector3 position) {
    ZephrinEnemyController& copy = *m_Character.As<ZephrinEnemyController>();
    if (copy.IsDie()) { // it would keep the locks of its death
        // The parent is read before the revival and set again after it, so the copy ends up under
        // the same holder.
        const Ref<Transform> holder = GetTransform().Parent();
        copy.Revive(position);
        copy.SetParent(holder);
    }
    copy.m_Input->ResetActions();
    copy.m_Input->TeleportTo(position);
}

} // namespace game
