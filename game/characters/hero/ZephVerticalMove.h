#pragma once

#include <optional>

#include "game/characters/hero/ZephMoveAbility.h"

namespace game {

// The hero's gravity and his jumps. The more gravity the level has, the less is left of the jump's force.
class ZephVerticalMove final : public ZephMoveAbility {
    COMPONENT(ZephVerticalMove, ZephMoveAbility)
public:
    ZephVerticalMove() : ZephMoveAbility(AbilityType::VerticalMove) {}

    CharacterAbilityEvent OnJumpPerformed; // also after a wish in the air that no jump was left for
    CharacterAbilityEvent OnGroundedJumpPerformed, OnCancelJump;
    Listeners<int> OnNotGroundedJumpPerformed; // with the number of those that are left

    void InitModule(CharacterController& character) override;
    void Process(float dt) override;
    std::string GetInfo() const override;

    float Gravity() const; // units a second, each second
    float JumpSpeed() const;
    void Jump();
    void CancelJump();
    void EndRise() { m_JumpTime.reset(); } // something holds him: the last jump can't be cut any more
    void ResetNotGroundedJump() { m_AirJumpsLeft = m_AirJumps; }

    // Of the profile in force, for this character only.
    float GetDescendingGravityMultiplier() const { return m_AreaDescent.value_or(m_Descent); }
    void SetDescendingGravityMultiplier(float factor) {
        (m_AreaDescent ? *m_AreaDescent : m_Descent) = factor;
    }

    void SetDynamicGroundVelocity(Vector2 share) { m_PlatformShare = share; }

    void SetMovementParameters(const MovementArea& area) override;
    void RevertMovementParameters() override { m_AreaDescent.reset(); }

private:
    void ProcessGravity(float dt);
    void ProcessJump(float dt);
    void TimeJumpCut(float dt);
    void TakeOff();
    void TakePlatformSpeed();

    Ref<VerticalMovementProfile> m_Profile;
    int m_AirJumps = 1; // in each flight
    bool m_CancelOnRelease = true;
    float m_CancelMinTime = 0.1f, m_CancelMaxTime = 0.2f; // s after the jump, between which it can be cut
    float m_CancelFactor = 0.5f;
    bool m_JumpOnlyOnStableGround = false;
    float m_MaxGravity = 27, m_MinGravity = 16;
    float m_JumpForce = 27; // less the gravity, it is the jump's speed
    bool m_LockJumpByGravity = true;
    Vector2 m_PlatformShare{1, 1}; // of the velocity of moving ground that a jump takes along

    float m_Descent = 1;
    std::optional<float> m_AreaDescent;
    int m_AirJumpsLeft = 0;
    std::optional<float> m_JumpTime; // s; while the jump can still be cut
    bool m_IsReleased = false;
};

} // namespace game
