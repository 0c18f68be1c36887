/*
 * Turns gravity, jump wishes and movement areas into the motor's vertical velocity. Process runs
 * gravity first, so that a jump from the ground replaces the zero speed that gravity has just set.
 * A jump starts the timer m_JumpTime; while it runs, letting go of the button can cut the rise. An
 * area lays its own fall multiplier over the profile's until he leaves it.
 */
#include "game/characters/hero/ZephVerticalMove.h"

#include "engine/base/Log.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/CharacterPlayerBrain.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"

namespace game {

COMPONENT_FIELDS(ZephVerticalMove) {
    FIELD(m_Profile, "verticalData");
    FIELD(m_AirJumps, "availableNotGroundedJumps");
    FIELD(m_CancelOnRelease, "cancelOnRelease");
    FIELD(m_CancelMinTime, "cancelJumpMinTime");
    FIELD(m_CancelMaxTime, "cancelJumpMaxTime");
    FIELD(m_CancelFactor, "cancelJumpFactor");
    FIELD(m_JumpOnlyOnStableGround, "jumpOnlyOnStableGround");
    FIELD(m_MaxGravity, "max_gravity");
    FIELD(m_MinGravity, "min_gravity");
    FIELD(m_JumpForce, "jumpForce");
    FIELD(m_LockJumpByGravity, "lockJumpByGravity");
    FIELD(m_PlatformShare, "DynamicGroundVelocity");
}

void ZephVerticalMove::InitModule(CharacterController& character) {
    ZephMoveAbility::InitModule(character);
    if (!m_Profile) return Log::Error(Object(), "Missing vertical movement data");
    m_Descent = m_Profile->descendingGravityMultiplier;
    ResetNotGroundedJump();
}

void ZephVerticalMove::Process(float dt) {
    if (IsLock(Locked::Gravity) || !movementController().isCurrentlyOnState(MovementState::Normal)) return;
    // ProcessGravity divides by dt.
    if (dt <= 0) return;
    ProcessGravity(dt);
    if (Character().m_Input) ProcessJump(dt);
    ProcessMovementArea();
}

float ZephVerticalMove::Gravity() const {
    return Lerp(m_MinGravity, m_MaxGravity, Util::GlobalData().GravityPercent());
}

float ZephVerticalMove::JumpSpeed() const {
    // With the default values, a gravity percentage of 0.5 gives a gravity of 21.5 and so a speed
    // of 27 - 21.5 = 5.5. The external force is added after the floor at zero, so it counts even
    // where gravity eats up the whole jump.
    return std::max(m_JumpForce - Gravity(), 0.0f) + Data().externalJumpFroce;
}

void ZephVerticalMove::ProcessGravity(float dt) {
    CharacterMotor2D& motor = Motor();
    if (motor.IsGrounded()) {
        motor.SetVelocityY(0);
        ResetNotGroundedJump();
        // Or a later step off a ledge would still steer with the speed of a platform that he left long ago.
        if (!motor.IsOnDynamicGround()) Data().onDynamicPlatformSpeed = {};
    } else if (motor.IsHead()) {
        motor.SetVelocityY(-(CharacterMotor::minimumMovement / dt + 0.001f)); // just enough to come off it
    } else {
        motor.AddVelocityY(-Gravity() * (motor.Velocity().y < 0 ? GetDescendingGravityMultiplier() : 1) * dt);
    }
}

void ZephVerticalMove::ProcessJump(float dt) {
    // An assisted jump that is refused now must not go off when gravity is next lowered.
    const bool isAssisted = std::exchange(Brain().assistJump, false);
    const bool isTooHeavy = m_LockJumpByGravity && Util::GlobalData().GravityPercent() >= 1;
    if (IsLock(Locked::Jump) || Motor().IsCrushed() || isTooHeavy) return;
    if (!Actions().jumpAction && !isAssisted) return TimeJumpCut(dt);

    // An assisted jump has no button to let go: it counts as released from the start, so
    // TimeJumpCut can cut it once the minimum time is over. A pressed jump clears a mark that is
    // left over.
    Brain().assistJumpReleased = isAssisted;
    Jump();
    if (m_CancelOnRelease) m_JumpTime = 0;
    // A tap may begin and end within one step.
    m_IsReleased = Actions().jumpReleased && !Brain().GetButton(InputBtnType::Jump);
}

void ZephVerticalMove::TimeJumpCut(float dt) {
    // Only a rise can be cut. On the way down the factor would brake his fall instead.
    if (Motor().Velocity().y <= 0) m_JumpTime.reset();
    if (!m_JumpTime) return;
    *m_JumpTime += dt;
    if (Clock::HasCome(*m_JumpTime, m_CancelMaxTime)) return m_JumpTime.reset();
    // A release that comes too early is kept, not lost. With the defaults, one at 0.05 s cuts the
    // jump at 0.1 s, and one at 0.15 s cuts it at once; from 0.2 s on the timer is gone and the
    // jump keeps its full height.
    if (std::exchange(Brain().assistJumpReleased, false) || Actions().jumpReleased) m_IsReleased = true;
    if (!m_IsReleased || !Clock::HasCome(*m_JumpTime, m_CancelMinTime)) return;
    m_JumpTime.reset();
    CancelJump();
}

void ZephVerticalMove::CancelJump() {
    Motor().SetVelocityY(Motor().Velocity().y * m_CancelFactor);
    OnCancelJump.Call();
}

void ZephVerticalMove::Jump() {
    if (Motor().IsGrounded()) {
        if (m_JumpOnlyOnStableGround && !Motor().IsOnStableGround()) return;
        TakeOff();
        // After TakeOff, which sets the vertical speed outright and would wipe out the platform's
        // share.
        TakePlatformSpeed();
        OnGroundedJumpPerformed.Call();
    } else if (m_AirJumpsLeft > 0) {
        TakeOff();
        OnNotGroundedJumpPerformed.Call(--m_AirJumpsLeft);
    }
    OnJumpPerformed.Call();
}

void ZephVerticalMove::TakeOff() {
    Motor().ForceNotGroundedState();
    Motor().SetVelocityY(JumpSpeed());
    // The press is used up: a landing that ends just now must not make a second jump of it.
    if (const Ref<CharacterPlayerBrain> player = Character().m_Input.As<CharacterPlayerBrain>())
        player->lastPressJumpTime = std::numeric_limits<double>::lowest();
}

void ZephVerticalMove::TakePlatformSpeed() {
    Vector2 speed = Vector2(Motor().DynamicGroundVelocity()) * m_PlatformShare;
    // At a time scale of 0.5, a platform's 3 becomes 6. A stopped clock must not divide by zero.
    if (Clock::TimeScale() > 0)
        speed.x /= Clock::TimeScale(); // his own steps shrink with it, the platform's not
    if (Data().unfollowDynamicPlatformYSpeed) speed.y = 0;
    Motor().AddVelocity(speed);
    Data().onDynamicPlatformSpeed = speed;
}

void ZephVerticalMove::SetMovementParameters(const MovementArea& area) {
    const Ref<CharacterMovementProfile> data = area.CharacterMovementData();
    if (!data || !data->verticalMovementData) return;
    m_AreaDescent = data->verticalMovementData->descendingGravityMultiplier;
    // Scaled once for each entry, as ProcessMovementArea calls this only for a new trigger; a
    // multiplier of 1 changes nothing.
    Motor().SetVelocityY(Motor().Velocity().y * data->verticalMovementData->entrySpeedMultiplier);
}

std::string ZephVerticalMove::GetInfo() const {
    return "It handles the vertical movement of the character in normal state (the vertical movement is "
           "affected by gravity and jump velocity).";
}

} // namespace game
