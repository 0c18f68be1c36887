/*
 * Lets the mech deal with what stands before it. While it waits at an object, an interact press
 * picks the next state by the kind of thing found, and with no press the step may turn into
 * pushing. The huge box has its own phases, whose functions return the phase to go on with. The
 * states pass the chosen object along in curInteractObj, so that must be set before the switch to
 * the state that takes it.
 */
#include "game/states/mecha/MechaUseStates.h"

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioTool.h"
#include "game/interactives/movables/HugeBoxInteractive.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

using Grip = PullAndPushType;

constexpr float kPlugReach = 1.5f;
constexpr float kMechStepUpTime = 0.1f; // s
constexpr float kLeastBoxDrift = 0.01f; // units a second

COMPONENT_FIELDS(MechaPrepareInteractState) {}
COMPONENT_FIELDS(MechaInteractState) {}
COMPONENT_FIELDS(MechaRotateSwitchState) {}
COMPONENT_FIELDS(MechaBoxPushState) {}

// At something

void MechaPrepareInteractState::StateUpdate(float) {
    // Pushing is tried only when Attend has left the step open; after a switch it must not switch
    // again.
    if (Attend()) IsPullAndPush();
}

// The order matters: leaving comes first, then the look of the mech, then the button. Without a
// press it returns true early, and with a press that led nowhere the mech moves closer.
bool MechaPrepareInteractState::Attend() {
    if (isJump()) return false;
    if (!HasSomethingInReach()) {
        Over();
        return false;
    }
    if (Animator()) return false;
    if (!Actions().Interact) return true;
    if (OnInteract()) return false;
    Near();
    return true;
}

// Without this the walking sound would run on into the next state.
void MechaPrepareInteractState::EndState() {
    WaitBeforeReaching();
    MoveSound(false);
}

void MechaPrepareInteractState::MoveSound(bool isSound) {
    // Animator calls this step after step, so only a change is passed on to the audio.
    if (std::exchange(_isPlayingWalkSound, isSound) == isSound) return;
    Util::AudioTool::Instance().PlayCharacterMoveSound(Object(), isSound, Util::GroundType::Ground);
}

// The branches run by priority. ChoosesAhead also changes the current object, so a socket that
// refuses Take stays current while the later branches are tried.
bool MechaPrepareInteractState::OnInteract() {
    Interact& hand = Interaction();
    if (ChoosesAhead(CharacterType::Plug))
        SwitchState(StateType::Hold);
    else if (ChoosesAhead(CharacterType::Socket) &&
             hand.curInteractObj->CanInteract(InteractiveType::Take, m_Character))
        SwitchState(StateType::Take);
    else if (hand.FindInteractCharacter(CharacterType::MaxBox))
        SwitchState(StateType::Hold);
    else if (hand.FindInteractCharacter(CharacterType::RotateIndicator))
        Grab(StateType::RotateSwitch);
    else if (hand.UpdateCurrentInteractObj())
        SwitchState(StateType::Interact);
    // Ask the state itself, not the branch taken: if it is still current, Attend goes on to Near.
    return !IsCurrent();
}

// When the ray finds nothing, the current object stays as it was.
bool MechaPrepareInteractState::ChoosesAhead(CharacterType type) const {
    Ref<IInteractive> found;
    Character().m_Detection.As<MechaDetection>()->FrontRayCast(kPlugReach, LayerMgr::InterMask(), found,
                                                               {{type}});
    if (found) Interaction().curInteractObj = found;
    return bool(found);
}

// At a huge box

void MechaBoxPushState::StartState() {
    // Turn away any other object before the base class starts its work on it.
    if (!UserSenses().iInteract.As<HugeBoxInteractive>()) return SwitchState(StateType::Idle);
    PullAndPushState::StartState();
    Rig().SetVelocity({});
}

void MechaBoxPushState::BeginToStepUp() {
    const Tween way =
        Util::ExtendTool::toMoveDt(Character(), inter->InteractPos(Interaction(), m_Character),
                                   kMechStepUpTime, {*this, [this] { executeType = Grip::Ready; }});
    // Otherwise a step-up that is cut short would go on moving the mech.
    AtEnd([way] { way.Kill(); });
}

Grip MechaBoxPushState::StateReady() {
    PushDetection& senses = UserSenses();
    const bool moves = inter->IsMove();
    const bool isAtWall = !moves && senses.isPullOrPushWall();
    if (!moves && !isAtWall && senses.isPush()) return StandReady();
    if (isAtWall) Show(senses.Pull ? AnimaStateId::Pull : AnimaStateId::Push);
    inter->ZephMove();
    // A moving box goes on to Execute, a standing one at a wall stays in Ready, and one that is
    // neither at a wall nor pushed ends the grip.
    return moves ? Grip::Execute : isAtWall ? Grip::Ready : Grip::Over;
}

Grip MechaBoxPushState::StandReady() {
    if (Actions().Interact) {
        // Take works on the current object, so the box must be that before the switch.
        Interaction().curInteractObj = inter;
        SwitchState(StateType::Take);
        return Grip::Idle;
    }
    Show(AnimaStateId::PPStart);
    const float drift = inter->Rig().Velocity().x;
    // The sign of the drift picks the side to probe: -0.3 looks left. A box drifting towards a
    // wall is stopped, and a drift of 0.005 is too small to ask about.
    if (std::abs(drift) > kLeastBoxDrift && Senses().IsWall(Vector3::Right * drift))
        inter->Rig().SetVelocity({});
    else
        inter->ZephMove();
    return Grip::Ready;
}

// A pull does not move a huge box.
Grip MechaBoxPushState::StateExecute() {
    if (!inter->IsMove()) return Halt();
    // The box still moves but is not being pushed: stay in this phase without driving it on.
    if (!UserSenses().GetPush()) return Grip::Execute;
    Show(AnimaStateId::Push);
    inter->UpdataMoveSpeed();
    inter->Move();
    inter->ZephMove();
    return Grip::Execute;
}

} // namespace game
