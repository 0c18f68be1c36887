#pragma once

#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

// The motor of what moves by its own rigid body: it only tells whether that touches the ground.
class ItemMotor2D final : public CharacterMotor2D {
    COMPONENT(ItemMotor2D, CharacterMotor2D)
public:
    LayerMask WalksLayerMask;

    using CharacterMotor2D::Init;
    void Init(CharacterController& character) override;
    void UpdateBehaviour(float dt) override;
    void Move(Vector3, bool, bool) override {}
};

} // namespace game
