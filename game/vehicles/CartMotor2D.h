#pragma once

#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

// The motor of a vehicle that the physics moves: it leaves the body alone.
class CartMotor2D final : public CharacterMotor2D {
    COMPONENT(CartMotor2D, CharacterMotor2D)
public:
    using CharacterMotor2D::Init;
    void Init(CharacterController& character) override;
    void UpdateBehaviour(float) override {}
    void Move(Vector3, bool, bool) override {}
};

} // namespace game
