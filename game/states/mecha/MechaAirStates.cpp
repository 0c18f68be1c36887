/*
 * Carries a mech through jumps and jets, with or without a load. A jump is a row of phases run by
 * one shared update, while the derived states supply the tests for taking off and landing early,
 * the poses and the state that follows. Pressing jump in flight leaves the phases for a jet, which
 * sets a starting velocity and then adds thrust until its time is up or the button is let go. A
 * derived start calls the base start first, which resets phase and timer or, for a jet, sets the
 * velocity.
 */
#include "game/states/mecha/MechaAirStates.h"

#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioNames.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

constexpr float kFastFall = 9.8f;          // units a second
constexpr float kLongestSetout = 0.5f;     // s; by then it will not leave the ground any more
constexpr float kLoadedSetout = 0.1f;      // s
constexpr float kLoadedJumpGravity = 0.9f; // below it the take-off with a load is shown
constexpr float kMostThrust = 10;

COMPONENT_FIELDS(MechaAirState) {
    FIELD(effect1, "effect1");
    FIELD(effect2, "effect2");
}

void MechaAirState::ShowJets(bool show) const {
    for (const Ref<SceneObject>& jet : {effect1, effect2})
        if (jet) jet->SetActive(show);
}

// Jumps

COMPONENT_FIELDS(MechaFlightState) {}

// One phase runs in each update, and a phase entered now runs from the next one. Finish has to
// switch the state, or it is called again in every update.
void MechaFlightState::StateUpdate(float dt) {
    t += dt;
    if (jumpState == MJumpState::Setout) return SetOut();
    if (jumpState == MJumpState::Grounded) return Land();
    jumpState == MJumpState::Over ? Finish() : Fly();
}

void MechaFlightState::EndState() {
    MechaAirState::EndState();
    // Land locks this anew in each update, so the release sits where an exit in the middle of the
    // landing passes too.
    Unlock(kStandStill);
}

void MechaFlightState::Enter(MJumpState phase) {
    jumpState = phase;
    t = 0;
    if (phase == MJumpState::InteriorUp) ShowJets(true);
    if (phase != MJumpState::Grounded) return;
    ShowJets(false);
    Sound(Util::AiAudioType::mechaGroundLow);
}

void MechaFlightState::SetOut() {
    Show(m_Kind.flying);
    if (HasTakenOff()) return Enter(MJumpState::InteriorUp);
    // Only an empty-handed jump can give up here, with no jets and no landing. With a load
    // HasTakenOff turns true after 0.1 s, long before this limit.
    if (t > kLongestSetout) Enter(MJumpState::Over);
}

void MechaFlightState::Fly() {
    // The landing is tested before the button, so a press in the frame of contact fires no jet.
    if (jumpState == MJumpState::InteriorUp ? HasLandedEarly() : Motor().IsGrounded())
        return Enter(MJumpState::Grounded);
    if (Actions().jumpPressed) return SwitchState(m_Kind.jet);
    Show(m_Kind.flying);
    // Set without Enter, so the timer runs on and the jets keep burning. At -10 the phase changes,
    // at -9 it does not; once changed, only the motor's contact counts as a landing.
    if (Motor().Velocity().y < -kFastFall) jumpState = MJumpState::InteriorDow;
}

// Its senses find the ground a little before its feet do: it comes down the rest of the way.
void MechaFlightState::Land() {
    Lock(kStandStill);
    // Before contact only the sideways speed goes, because clearing the fall as well would keep it
    // from coming down.
    Motor().IsGrounded() ? Motor().ResetVelocity() : Motor().SetVelocityX(0);
    Show(m_Kind.landing);
    if (t > kLandingTime) Enter(MJumpState::Over);
}

bool MechaFlightState::HasLandedEarly() const { return Motor().IsGrounded(); }
bool MechaFlightState::SlidesOn() const { return HasMoveInput() && !Motor().IsOnStableGround(); }

COMPONENT_FIELDS(MechaJumpState) {}

MechaJumpState::MechaJumpState()
    : MechaFlightState({StateType::Jump, StateType::AirJet, AnimaStateId::InTheAir, AnimaStateId::Ground}) {}

void MechaJumpState::StartState() {
    MechaFlightState::StartState();
    Show(AnimaStateId::Jump);
    Sound(Util::AiAudioType::mechaJump);
}

// Its senses see no boxes; its motor does.
bool MechaJumpState::HasTakenOff() { return !HasLandedEarly(); }
bool MechaJumpState::HasLandedEarly() const { return Senses().IsGround() || Motor().IsGrounded(); }
void MechaJumpState::Finish() { SwitchState(SlidesOn() ? StateType::Move : StateType::Idle); }

COMPONENT_FIELDS(MechaHoldJumpState) {}

MechaHoldJumpState::MechaHoldJumpState()
    : MechaFlightState({StateType::HoldJump, StateType::HoldAirJet, AnimaStateId::HangActivate,
                        AnimaStateId::HoldingGround}) {}

void MechaHoldJumpState::StartState() {
    MechaFlightState::StartState();
    if (Util::GlobalData().GravityPercent() < kLoadedJumpGravity) Show(AnimaStateId::HoldingJump);
    Lock(Locked::Move);
}

void MechaHoldJumpState::StateUpdate(float dt) {
    m_MechaDetection->IsHoldMoveWall();
    MechaFlightState::StateUpdate(dt);
}

// The clock decides, not the ground. If the motor still reports contact after that, Fly takes it
// for a landing.
bool MechaHoldJumpState::HasTakenOff() { return t > kLoadedSetout; }

void MechaHoldJumpState::Finish() {
    if (Motor().IsGrounded()) return SwitchState(StateType::HoldGrounding);
    SwitchState(SlidesOn() ? StateType::HoldWalk : StateType::Hold);
}

// Jets

COMPONENT_FIELDS(MechaJetState) {
    FIELD(initXSpeed, "initXSpeed");
    FIELD(initYSpeed, "initYSpeed");
    FIELD(xAcceleration, "xAcceleration");
    FIELD(yAcceleration, "yAcceleration");
    FIELD(xCoefficient, "xCoefficient");
}

void MechaJetState::StartState() {
    Unlock(Locked::Move);
    _takeTime = 0;
    ShowJets(true);
    Sound(Util::AiAudioType::mechaJump);
    // Sets the velocity instead of adding to it, so a fall at 6 units a second turns at once into
    // a rise at initYSpeed.
    Motor().SetVelocity({IsFacingRight() ? initXSpeed : -initXSpeed, initYSpeed});
}

void MechaJetState::Updata(float dt) {
    Motor().AddVelocity(Vector2(IsFacingRight() ? Thrust() : -Thrust(), yAcceleration) * dt);
}

// Each call made before the release adds dt to the time, so it may be asked only once a frame.
bool MechaJetState::IsSpent(float dt) { return Actions().jumpReleased || (_takeTime += dt) > stateDuration; }

// With an acceleration of 1.5, a coefficient of 0.2 and level 2 it gives 1.5 * 0.6 = 0.9. From
// level 5 on it is 0, as the clamp lets no weight push the mech backwards.
float MechaJetState::Thrust() const {
    if (!HasMoveInput()) return 0;
    return Clamp(xAcceleration * (1 - xCoefficient * float(Character().pressLv)), 0, kMostThrust);
}

COMPONENT_FIELDS(MechaAirJetState) {}

void MechaAirJetState::StartState() {
    MechaJetState::StartState();
    used = true;
    Show(AnimaStateId::InTheAir);
}

void MechaAirJetState::Reason(float dt) {
    if (IsSpent(dt)) SwitchState(StateType::Idle);
}

COMPONENT_FIELDS(MechaHoldAirJetState) {}

void MechaHoldAirJetState::StartState() {
    MechaJetState::StartState();
    Show(AnimaStateId::HangActivate);
}

void MechaHoldAirJetState::Reason(float dt) {
    // Letting go of the button in the frame of contact skips the landing pause and leads to Hold.
    if (Motor().IsGrounded() && !Actions().jumpReleased) return SwitchState(StateType::HoldGrounding);
    if (IsSpent(dt)) SwitchState(StateType::Hold);
}

void MechaHoldAirJetState::Updata(float dt) {
    MechaJetState::Updata(dt);
    m_MechaDetection->IsHoldMoveWall();
}

void MechaHoldAirJetState::EndState() {
    MechaJetState::EndState();
    Unlock(Locked::Move);
}

} // namespace game
