/*
 * Replaces the character motor's stepping with a single query of the character's touch, so the
 * inherited speed and displacement are not updated here.
 */
#include "game/characters/motor/ItemMotor2D.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"

namespace game {

COMPONENT_FIELDS(ItemMotor2D) { FIELD(WalksLayerMask, "WalksLayerMask"); }

void ItemMotor2D::Init(CharacterController& character) { m_Character = character; }

void ItemMotor2D::UpdateBehaviour(float) {
    const Ref<Interact> touch = m_Character->m_Interact;
    // Without a touch the result is false.
    isWalksGrounded = touch && touch->IsCollisionLayerMask(WalksLayerMask);
}

} // namespace game
