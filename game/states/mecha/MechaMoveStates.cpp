/*
 * Drives the mech on the ground through states that hand control to one another: standing and
 * walking swap by the stick, and both give way to a jump or to an object in reach. An interact
 * press made while walking is kept for a moment, and the standing state collects it with
 * TakePress. Both also share the used flag inside the air jet state, which they clear on the
 * ground and test in the air. The sprint is a small phase machine, in which each step returns the
 * phase for the next one.
 */
#include "game/states/mecha/MechaMoveStates.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/WalkAbility.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/vehicles/MechaInteract.h"
#include "game/states/mecha/MechaAirStates.h"
#include "game/vehicles/mecha/MechaController.h"

namespace game {

constexpr float kAxisToStart = 0.05f;
constexpr float kPressKept = 0.7f; // s in which a press while it walks still lets the pilot out
constexpr float kSprintStopSpeed = 0.5f;

// Standing and walking

COMPONENT_FIELDS(MechaGroundState) {}

// The flag lives in the air jet state itself. Both ground states call this on every step and not
// just on entry, because the mech can be in them while still airborne and touch down later.
void MechaGroundState::RefillJetOnGround() const {
    if (Motor().IsGrounded()) States().FinState<MechaAirJetState>(StateType::AirJet)->used = false;
}

// Once the jet is used, a further press in the air does nothing until RefillJetOnGround has run.
// The callers still return, so the rest of their step is skipped.
void MechaGroundState::FireJetOnce() const {
    if (!States().FinState<MechaAirJetState>(StateType::AirJet)->used) SwitchState(StateType::AirJet);
}

COMPONENT_FIELDS(MechaIdleState) {}

void MechaIdleState::StartState() {
    // Assume that the button is down, so that one still held from the state before does not count
    // as fresh; it must be seen released first.
    m_WasInteractHeld = true;
    ShowOnGround(AnimaStateId::Idle);
    if (Motor().IsGrounded()) Motor().ResetVelocity();
    RefillJetOnGround();
    if (m_Mecha && !m_Mecha->IsActivate()) SwitchState(StateType::Unactivated);
}

void MechaIdleState::StateUpdate(float) {
    // The exchange stores the button for the next step and yields its last value. Up then down
    // gives a fresh press; down on the following step gives none.
    const bool isFresh = !std::exchange(m_WasInteractHeld, Actions().Interact) && Actions().Interact;
    // TakePress stands first so that it runs even when there is a fresh press, and before the
    // returns below, so that a kept press is spent by the first standing step whatever that step
    // then does.
    const bool isPressed = States().FinState<MechaMoveState>(StateType::Move)->TakePress() || isFresh;
    RefillJetOnGround();
    if (Actions().jumpPressed) return Motor().IsGrounded() ? SwitchState(StateType::Jump) : FireJetOnce();
    if (std::abs(Actions().AxisMove.x) > kAxisToStart) return SwitchState(StateType::Move);
    if (HasSomethingInReach()) return SwitchState(StateType::PrepareInteract);
    if (!m_Mecha->IsActivate()) return;
    if (!m_Mecha->IsDrive()) return SwitchState(StateType::Activated);
    // A press gets this far only with no jump, no stick movement and nothing in reach. In the air
    // it is lost, since it has already been taken above.
    if (isPressed && Motor().IsGrounded())
        return m_Mecha->interact->StartInteract(InteractiveType::NoSteerCar, m_Zephrin());
    ShowOnGround(AnimaStateId::Idle);
}

COMPONENT_FIELDS(MechaMoveState) {
    FIELD(animationEvents, "animationEvents");
    CALL(LookAt);
}

// A press counts while its cooldown still runs. Cancelling it here makes the answer true only once
// per press.
bool MechaMoveState::TakePress() {
    const bool isPressed = !m_Pressed.IsOver();
    m_Pressed.Cancel();
    return isPressed;
}

void MechaMoveState::StartState() {
    m_WasInteractHeld = true;
    // Drop what an earlier walk left behind, or stopping at once could let the pilot out for an
    // old press.
    m_Pressed.Cancel();
    FaceAxis();
    OnAnimationEvent(animationEvents, "OnFootDown", [this] { Sound(Util::AiAudioType::mechaFoot); });
}

void MechaMoveState::StateUpdate(float) {
    // This comes before any switch, so a press in the last walking step is kept too. With 0.7 s, a
    // press 0.5 s before the mech stands still lets the pilot out, and one 0.8 s before does not.
    if (!std::exchange(m_WasInteractHeld, Actions().Interact) && Actions().Interact)
        m_Pressed.Start(kPressKept);
    FaceAxis();
    RefillJetOnGround();
    // Here an object in reach goes before a jump; the standing state tests them the other way
    // round.
    if (HasSomethingInReach()) return SwitchState(StateType::PrepareInteract);
    if (Actions().jumpPressed) return Motor().IsGrounded() ? SwitchState(JumpAtThisGravity()) : FireJetOnce();
    Walk();
}

// At exactly kAxisToWalk neither test holds: the mech stays in this state with the clip it has.
void MechaMoveState::Walk() {
    const float axis = std::abs(Actions().AxisMove.x);
    if (axis > kAxisToWalk) ShowOnGround(AnimaStateId::Walk);
    if (axis < kAxisToWalk) SwitchState(StateType::Idle);
}

void MechaMoveState::LookAt(bool isRight) { Motor().Look(isRight); }

// Too heavy to jump

COMPONENT_FIELDS(MechaJumpFailState) { FIELD(speedMutiplier, "speedMutiplier"); }

void MechaJumpFailState::StartState() {
    // The state object is used again for each failed jump, so its clock must start from zero.
    _takeTime = 0;
    if (States().Has(StateType::OnChain)) GraspChains();
    Lock(Locked::Rotate);
    // Facing right locks the way left and frees the way right, and the reverse. Rotation is locked
    // as well, so the facing that this choice rests on holds.
    Walking().LockMoveLeft(IsFacingRight());
    Walking().LockMoveRight(!IsFacingRight());
    SlowWalk(speedMutiplier);
    Blend();
    if (!Motor().IsGrounded()) return Show(AnimaStateId::InTheAir);
    Util::AudioTool::Instance().PostSound(Object(), Util::CharacterAudioType::zephJumpFail);
    Show(AnimaStateId::JumpFail);
}

void MechaJumpFailState::StateUpdate(float dt) {
    if (!Motor().IsGrounded()) Show(AnimaStateId::InTheAir);
    (_takeTime += dt) > stateDuration ? WalkOrStand() : Blend();
}

// Both sides are freed without asking which one was locked.
void MechaJumpFailState::EndState() {
    Unlock(Locked::Rotate);
    Walking().LockMoveLeft(false);
    Walking().LockMoveRight(false);
}

// StateUpdate calls this on each step until the time is up, so the clip follows the stick between
// stumbling on (0.5) and standing (0).
void MechaJumpFailState::Blend() const { Animat().SetBlendValue(HasMoveInput() ? 0.5f : 0); }

COMPONENT_FIELDS(MechaGroundingState) {}

void MechaGroundingState::StartState() {
    Motor().ResetVelocity();
    Show(AnimaStateId::Ground);
    Sound(Util::AiAudioType::mechaGroundHigh);
    RaiseDust();
    After(kLandingTime, [this] { SwitchState(StateType::Idle); });
}

// The sprint

using SprintPhase = MechaSprintState::SprintState;

COMPONENT_FIELDS(MechaSprintState) {
    FIELD(ChargeTime, "ChargeTime");
    FIELD(ChargeLimitTime, "ChargeLimitTime");
    FIELD(LimitDizzinessTime, "LimitDizzinessTime");
    FIELD(SlowDownDebility, "SlowDownDebility");
    FIELD(SprintTime, "SprintTime");
    FIELD(SprintForce, "SprintForce");
    FIELD(SprintDizzinessTime, "SprintDizzinessTime");
}

void MechaSprintState::StartState() {
    CurChargeTime = CurSprintTime = 0;
    m_Phase = SprintPhase::Charge;
}

// Stop is acted on one step after it was set; until then the phase that RunPhase returns becomes
// the current one.
void MechaSprintState::StateUpdate(float dt) {
    m_Phase == SprintPhase::Stop ? SwitchState(StateType::Idle) : Enter(RunPhase(dt));
}

void MechaSprintState::EndState() { Unlock(kStandStill); }

void MechaSprintState::Enter(SprintPhase phase) {
    // RunPhase returns the same phase for many steps. Only a change may start a timer, or each
    // step would add another.
    if (std::exchange(m_Phase, phase) == phase) return;
    const auto stop = [this] { m_Phase = SprintPhase::Stop; };
    if (phase == SprintPhase::SprintEnd) After(SprintDizzinessTime, stop);
    if (phase == SprintPhase::ChargeLimit) After(LimitDizzinessTime, stop);
}

SprintPhase MechaSprintState::RunPhase(float dt) {
    switch (m_Phase) {
        case SprintPhase::Charge:
            return Charge(dt);
        case SprintPhase::Sprint:
            Lock(kStandStill);
            Show(AnimaStateId::Walk);
            return SprintPhase::SprintIn;
        case SprintPhase::SprintIn:
            // Set anew on each step, so the dash holds its speed until SprintTime has passed, and
            // has no vertical part.
            Motor().SetVelocity({IsFacingRight() ? SprintForce : -SprintForce, 0});
            return (CurSprintTime += Clock::StepTime()) > SprintTime ? SprintPhase::Stop : m_Phase;
        case SprintPhase::SlowDown:
            return SlowDown();
        case SprintPhase::ChargeLimit:
            Motor().LookToTheRight();
            return m_Phase;
        default:
            return m_Phase;
    }
}

// With the default times, letting go after 0.6 s gives Stop and after 1.5 s gives Sprint, while
// holding beyond 3 s gives ChargeLimit without waiting for the release. A button that is already
// up on the first step leaves the charge at 0, so that ends in Stop too.
SprintPhase MechaSprintState::Charge(float dt) {
    if (Actions().Interact) {
        CurChargeTime += dt;
        Show(AnimaStateId::Walk);
    }
    if (CurChargeTime > ChargeLimitTime) return SprintPhase::ChargeLimit;
    if (Actions().Interact) return SprintPhase::Charge;
    return CurChargeTime < ChargeTime ? SprintPhase::Stop : SprintPhase::Sprint;
}

SprintPhase MechaSprintState::SlowDown() const {
    Motor().SetVelocityX(Motor().Velocity().x * (1 - SlowDownDebility));
    if (!Animat().IsPlay("Move")) Animat().PlayAnimation("Move");
    return Motor().Velocity().x < kSprintStopSpeed ? SprintPhase::Stop : SprintPhase::SlowDown;
}

} // namespace game
