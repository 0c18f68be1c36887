#pragma once

#include "game/characters/hero/ZephMoveAbility.h"

namespace game {

// Turns "left" and "right" into walking, and into steering in the air.
class WalkAbility : public ZephMoveAbility {
    COMPONENT(WalkAbility, ZephMoveAbility)
public:
    WalkAbility() : ZephMoveAbility(AbilityType::HorizontalMove) {}

    float maxWalkSpeed = 5, minWalkSpeed = 3.5f; // at full gravity and at none
    bool lockAirMove = false;

    void InitModule(CharacterController& character) override;
    void Process(float dt) override;
    std::string GetInfo() const override;

    virtual float GetTargetWalkSpeed() const { return maxWalkSpeed; }
    void LockMoveLeft(bool lock) { m_LockMoveLeft = lock; }
    void LockMoveRight(bool lock) { m_LockMoveRight = lock; }

    void SetMovementParameters(const MovementArea& area) override;
    void RevertMovementParameters() override { m_Profile = m_DefaultProfile; }

protected:
    virtual void ProcessHorizontalMovement(float dt);
    virtual float TargetInAir(float side) const = 0; // 1 steers right, -1 left, 0 not at all

    Ref<HorizontalMovementProfile> m_Profile;

private:
    Ref<HorizontalMovementProfile> m_DefaultProfile;
    float m_CrouchSpeedMultiplier = 0.5f;
    float m_Acceleration = 0; // of the smoothing
    bool m_LockMoveLeft = false, m_LockMoveRight = false;
};

} // namespace game
