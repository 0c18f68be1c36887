#include "game/characters/hero/ZephHorizontalMove.h"

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(ZephHorizontalMove) {
    FIELD(m_Profile, "horizontalData");
    FIELD(m_CrouchSpeedMultiplier, "crouchSpeedMultiplier");
    FIELD(m_LockAirMove, "lockAirMove");
    FIELD(maxWalkSpeed, "maxWalkSpeed");
    FIELD(minWalkSpeed, "minWalkSpeed");
}

void ZephHorizontalMove::InitModule(CharacterController& character) {
    ZephMoveAbility::InitModule(character);
    if (!m_Profile) Log::Error(Object(), "Missing movement data");
    m_DefaultProfile = m_Profile;
}

void ZephHorizontalMove::Process(float dt) {
    const MovementState state = movementController().CurrentState();
    if (IsLock(Locked::Move) || (state != MovementState::Normal && state != MovementState::JetPack)) return;
    if (!m_Profile) return Log::Error(Object(), "Missing movement data");
    ProcessHorizontalMovement(dt);
    ProcessMovementArea();
}

void ZephHorizontalMove::ProcessHorizontalMovement(float dt) {
    CharacterMotor2D& motor = Motor();
    const bool grounded = motor.IsGrounded();
    m_AirSpeedRate = grounded ? 1 : std::max(0.0f, m_AirSpeedRate - m_Profile->airSpeedDamp * dt);

    const float side = Actions().right ? 1 : Actions().left ? -1 : 0;
    float target = grounded ? side * GetTargetWalkSpeed() : TargetInAir(side);
    if (poseController().isCurrentlyOnState(PoseState::Crouch)) target *= m_CrouchSpeedMultiplier;

    const float smoothTime = m_Profile->startDuration / (grounded || target != 0 ? 1 : m_Profile->airControl);
    float speed = SmoothDamp(motor.Velocity().x, target, m_Acceleration, smoothTime,
                             std::numeric_limits<float>::infinity(), Clock::FrameTime());
    if (speed < 0 ? m_LockMoveLeft : m_LockMoveRight) speed = 0;

    // What he brought along from a jump off moving ground is now the ground's.
    const bool isCarried = motor.IsOnDynamicGround();
    if (!std::exchange(m_WasOnDynamicGround, isCarried) && isCarried) speed = 0;
    motor.SetVelocityX(speed);
}

// Steering never brakes: who is faster than it already only drifts.
float ZephHorizontalMove::TargetInAir(float side) const {
    const float speed = Motor().Velocity().x;
    const float steered = Data().onDynamicPlatformSpeed.x + side * m_Profile->airWalkSpeed;
    const bool mayTurn = !m_LockAirMove || Motor().IsFacingRight() == (side > 0);
    return side * speed < side * steered && mayTurn ? steered : speed * m_AirSpeedRate;
}

float ZephHorizontalMove::GetTargetWalkSpeed() const {
    return m_VariableSpeed * Lerp(minWalkSpeed, maxWalkSpeed, Util::GlobalData().GravityPercent());
}

void ZephHorizontalMove::SetVariableSpeed(float factor) { m_VariableSpeed = Clamp(factor, 0, 2); }

void ZephHorizontalMove::SetMovementParameters(const MovementArea& area) {
    const Ref<CharacterMovementProfile> data = area.CharacterMovementData();
    if (!data || !data->horizontalMovementData) return;
    m_Profile = data->horizontalMovementData;
    Motor().SetVelocityX(Motor().Velocity().x * m_Profile->entrySpeedMultiplier);
}

std::string ZephHorizontalMove::GetInfo() const {
    return "It handles the horizontal movement of the character in normal state.";
}

} // namespace game
