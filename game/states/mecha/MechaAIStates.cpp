/*
 * Replaces single steps of the piloted mech's states for one that a brain steers, and leaves the
 * rest to the base classes. Empty-handed, idle leads to a landing, a jump or jet, a walk or an
 * interaction, whichever test holds first. With a load, the hold state leads to a toss, a jump or
 * a walk. Both jets here push with factor times acceleration, so neither move input nor weight
 * changes their thrust.
 */
#include "game/states/mecha/MechaAIStates.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioNames.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

constexpr float kHostileMechReach = 2.5f;
constexpr float kLoadedLandingPose = 1; // s

COMPONENT_FIELDS(MechaAIIdleState) {}
COMPONENT_FIELDS(MechaAIMoveState) {}
COMPONENT_FIELDS(MechaAIAirJetState) { FIELD(xAccelerationFactor, "xAccelerationFactor"); }
COMPONENT_FIELDS(MechaAIHoldAirJetState) { FIELD(xAccelerationFactor, "xAccelerationFactor"); }
COMPONENT_FIELDS(MechaAIHoldDefaultState) {}
COMPONENT_FIELDS(MechaAIHoldJumpState) {}
COMPONENT_FIELDS(MechaAIPrepareInteractState) {}
COMPONENT_FIELDS(MechaAITossState) {}

// Empty-handed

void MechaAIIdleState::StateUpdate(float) {
    if (HasLanded()) return SwitchState(StateType::Grounding);
    RefillJetOnGround();
    if (Actions().jumpAction)
        return Motor().IsGrounded() || Senses().IsGround() ? SwitchState(StateType::Jump) : FireJetOnce();
    if (HasMoveInput()) return SwitchState(StateType::Move);
    if (ChoosesAhead()) return SwitchState(StateType::PrepareInteract);
    ShowOnGround(AnimaStateId::Idle);
}

// While physics is locked the senses answer for the motor, but the motor's IsGrounding must hold
// in both cases.
bool MechaAIIdleState::HasLanded() const {
    return (IsLock(Locked::Physics) ? Senses().IsGround() : Motor().IsGrounded()) && Motor().IsGrounding();
}

// A hit is stored as curInteractObj before the switch, since the taking states read their object
// from there. A miss leaves the earlier one in place.
bool MechaAIIdleState::ChoosesAhead() const {
    Ref<IInteractive> found;
    const std::vector<CharacterType> any;
    if (!m_MechaDetection->FrontRayCast(kHostileMechReach, LayerMgr::InterMask(), found, any)) return false;
    Interaction().curInteractObj = found;
    return true;
}

void MechaAIMoveState::Walk() {
    ShowOnGround(AnimaStateId::Walk);
    if (!HasMoveInput()) SwitchState(StateType::Idle);
}

// With a load

void MechaAIHoldDefaultState::StartState() {
    // Leaving in the middle of the pose keeps the flag set; without this the next visit would
    // resume the old count.
    _isGrounding = false;
    MechaHoldDefaultState::StartState();
}

void MechaAIHoldDefaultState::StateUpdate(float dt) {
    ShowPose(dt);
    if (Actions().Hold) return SwitchState(StateType::HoldToss); // which puts it down, on the ground
    if (Actions().jumpAction) SwitchState(StateType::HoldJump);
    if (Actions().AxisMove.x != 0 || HasMoveInput()) SwitchState(StateType::HoldWalk);
}

void MechaAIHoldDefaultState::ShowPose(float dt) {
    if (!_isGrounding) {
        if (!Motor().IsGrounding()) return Show(AnimaStateId::Holding);
        Show(AnimaStateId::HoldingGround);
        RaiseDust();
        _groudingTime = 0;
    }
    // The frame of touchdown counts too. With a dt of 0.25 the sums 0.25 to 1 keep the pose, and
    // 1.25 in the fifth frame ends it.
    _isGrounding = (_groudingTime += dt) <= kLoadedLandingPose;
}

// Goes past its direct base, so the take-off shows at any gravity and Move is not locked.
void MechaAIHoldJumpState::StartState() {
    MechaFlightState::StartState();
    Show(AnimaStateId::HoldingJump);
}

void MechaAIHoldJumpState::Finish() {
    SwitchState(SlidesOn() ? StateType::HoldWalk : StateType::Hold);
    RaiseDust();
}

// Touching the ground does not end this jet; only the button or the time does.
void MechaAIHoldAirJetState::Reason(float dt) {
    if (IsSpent(dt)) SwitchState(StateType::Hold);
}

void MechaAITossState::StateUpdate(float dt) {
    MechaHoldToss::StateUpdate(dt);
    if (Motor().IsGrounded() && Motor().IsGrounding()) RaiseDust();
}

void MechaAITossState::TossStr() {
    MechaHoldToss::TossStr();
    Sound(Util::AiAudioType::mechaThrow);
}

} // namespace game
