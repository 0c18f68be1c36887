#pragma once

#include "game/characters/hero/ZephMoveAbility.h"

namespace game {

// Turns "left" and "right" into the hero's walk and his steering in the air. Less gravity, slower walk.
class ZephHorizontalMove final : public ZephMoveAbility {
    COMPONENT(ZephHorizontalMove, ZephMoveAbility)
public:
    ZephHorizontalMove() : ZephMoveAbility(AbilityType::HorizontalMove) {}

    // At full gravity and at none. The hero's data writes them in each step: change them by a buff.
    float maxWalkSpeed = 5, minWalkSpeed = 3.5f;

    void InitModule(CharacterController& character) override;
    void Process(float dt) override;
    std::string GetInfo() const override;

    float GetTargetWalkSpeed() const;
    float VariableSpeed() const { return m_VariableSpeed; }
    void SetVariableSpeed(float factor); // 0 to 2
    void LockMoveLeft(bool lock) { m_LockMoveLeft = lock; }
    void LockMoveRight(bool lock) { m_LockMoveRight = lock; }

    void SetMovementParameters(const MovementArea& area) override;
    void RevertMovementParameters() override { m_Profile = m_DefaultProfile; }

private:
    void ProcessHorizontalMovement(float dt);
    float TargetInAir(float side) const;

    Ref<HorizontalMovementProfile> m_Profile, m_DefaultProfile;
    float m_CrouchSpeedMultiplier = 0.5f;
    bool m_LockAirMove = false; // no steering against the facing in the air

    float m_VariableSpeed = 1;
    float m_Acceleration = 0; // of the smoothing
    float m_AirSpeedRate = 1; // the share of his speed that he aims at when nobody steers
    bool m_LockMoveLeft = false, m_LockMoveRight = false;
    bool m_WasOnDynamicGround = false;
};

} // namespace game
