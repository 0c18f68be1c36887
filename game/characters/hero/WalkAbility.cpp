/*
 * Smooths the character's horizontal velocity towards a target that the subclass gives for the air
 * and may override for the ground. It acts in the normal and jet pack states while Move is
 * unlocked. The profile supplies the smoothing time; a movement area can swap it, and reverting
 * brings back the one kept by InitModule.
 */
#include "game/characters/hero/WalkAbility.h"

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(WalkAbility) {
    FIELD(m_Profile, "horizontalData");
    FIELD(m_CrouchSpeedMultiplier, "crouchSpeedMultiplier");
    FIELD(lockAirMove, "lockAirMove");
    FIELD(maxWalkSpeed, "maxWalkSpeed");
    FIELD(minWalkSpeed, "minWalkSpeed");
}

void WalkAbility::InitModule(CharacterController& character) {
    ZephMoveAbility::InitModule(character);
    if (!m_Profile) Log::Error(Object(), "Missing movement data");
    m_DefaultProfile = m_Profile;
}

void WalkAbility::Process(float dt) {
    const MovementState state = movementController().CurrentState();
    if (IsLock(Locked::Move) || (state != MovementState::Normal && state != MovementState::JetPack)) return;
    if (!m_Profile) return Log::Error(Object(), "Missing movement data");
    ProcessHorizontalMovement(dt);
    ProcessMovementArea();
}

void WalkAbility::ProcessHorizontalMovement(float) {
    CharacterMotor2D& motor = Motor();
    const bool grounded = motor.IsGrounded();
    // Right wins when both are held.
    const float side = Actions().right ? 1 : Actions().left ? -1 : 0;
    float target = grounded ? side * GetTargetWalkSpeed() : TargetInAir(side);
    if (poseController().isCurrentlyOnState(PoseState::Crouch)) target *= m_CrouchSpeedMultiplier;

    // Drifting in the air towards exactly 0 is the one case that divides by airControl: 0.2 s with
    // a control of 0.5 becomes 0.4 s.
    const float smoothTime = m_Profile->startDuration / (grounded || target != 0 ? 1 : m_Profile->airControl);
    float speed = SmoothDamp(motor.Velocity().x, target, m_Acceleration, smoothTime,
                             std::numeric_limits<float>::infinity(), Clock::FrameTime());
    // The sign of the speed picks the lock, not the key, so drifting into a locked side stops too.
    if (speed < 0 ? m_LockMoveLeft : m_LockMoveRight) speed = 0;
    motor.SetVelocityX(speed);
}

void WalkAbility::SetMovementParameters(const MovementArea& area) {
    const Ref<CharacterMovementProfile> data = area.CharacterMovementData();
    if (!data || !data->horizontalMovementData) return;
    m_Profile = data->horizontalMovementData;
    // Applied once, on taking over the profile: 4 with a multiplier of 0.5 goes on as 2.
    Motor().SetVelocityX(Motor().Velocity().x * m_Profile->entrySpeedMultiplier);
}

std::string WalkAbility::GetInfo() const {
    return "It handles the horizontal movement of the character in normal state.";
}

} // namespace game
