#pragma once

#include "game/characters/motor/CharacterMotor.h"

namespace game {

class CharacterController;

// The motor of the game's characters.
class CharacterMotor2D : public CharacterMotor {
    COMPONENT(CharacterMotor2D, CharacterMotor)
public:
    float m_Speed = 0; // the velocity's squared length, cut to two decimals
    Vector3 RealSpeed; // the way of the last step, reversed
    bool isWalksGrounded = false;

    using CharacterMotor::Init;
    virtual void Init(CharacterController& character);
    void UpdateBehaviour(float dt) override;

protected:
    Ref<CharacterController> m_Character;

private:
    Vector3 m_StepEnd;
};

} // namespace game
