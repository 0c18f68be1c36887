/*
 * Marks the cart as grounded once, at Init, because its empty UpdateBehaviour never works that
 * out.
 */
#include "game/vehicles/CartMotor2D.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterController.h"

namespace game {

COMPONENT_FIELDS(CartMotor2D) {}

void CartMotor2D::Init(CharacterController& character) {
    m_Character = character;
    isWalksGrounded = true;
}

} // namespace game
