/*
 * Lets a mech take a load, carry it, land with it, and throw it, put it down or put it in. Taking
 * starts from curInteractObj, and the first start of Hold enters that object in the character's
 * data, where the later states look for it. Events of the animations time the moments of gripping
 * and releasing, so a state mostly shows a pose and waits for them. Collision between mech and
 * load is switched off at the grip and has to be switched on again when the load is let go.
 */
#include "game/states/mecha/MechaHoldStates.h"

#include "engine/type/Fields.h"
#include "game/characters/CharacterData.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/audio/AudioNames.h"
#include "game/vehicles/mecha/MechaDetection.h"

namespace game {

constexpr float kLeastCarryTime = 2;    // s
constexpr float kThrowPress = 0.3f;     // s; a shorter one puts the load down
constexpr float kFollowThroughTime = 1; // s after letting go

static Ref<CharacterController> CharacterOf(const Ref<IInteractive>& object) {
    return object ? object->GetCharacterInfo() : nullptr;
}

// Does nothing for an object without a character.
static void PassThrough(const CharacterController& mech, const Ref<IInteractive>& object, bool on) {
    if (const Ref<CharacterController> other = CharacterOf(object))
        Util::Physics2Dt::toIgnoreCollision2D(mech.GetTransform(), other->GetTransform(), on);
}

COMPONENT_FIELDS(MechaHandState) {
    FIELD(hand, "hand");
    FIELD(events, "events");
}

void MechaHandState::Begin(const Ref<IInteractive>& object) {
    Holdobj = object;
    Lock(kStandStill);
    // In the air it keeps its velocity and falls on.
    if (Motor().IsGrounded()) Motor().ResetVelocity();
}

// False means that nothing was put in the hand: there is no object, it has no character, or it is
// a Socket. A take still goes on to HoldStartEnd then, but leaves the object's collisions and body
// alone.
bool MechaHandState::PutInHand() const {
    const Ref<CharacterController> load = CharacterOf(Holdobj);
    if (!load || load->m_Type == CharacterType::Socket) return false;
    load->SetParent(hand);
    return true;
}

// Taking

COMPONENT_FIELDS(MechaTakeState) {}

void MechaTakeState::StartState() {
    Begin(Interaction().curInteractObj);
    Show(AnimaStateId::HoldStart);
    On("HoldStart", [this] { HoldStart(); });
    On("HoldStartEnd", [this] { HoldStartEnd(); });
}

void MechaTakeState::HoldStart() {
    Sound(Util::AiAudioType::mechaPick);
    m_IsLifting = PutInHand();
    if (!m_IsLifting) return;
    PassThrough(Character(), Holdobj, true);
    CharacterController& load = *CharacterOf(Holdobj);
    load.Lock(Locked::Collide, true);
    if (load.m_rigidbody) load.m_rigidbody->SetType(BodyType::Kinematic); // or it falls out of the hand
}

void MechaTakeState::HoldStartEnd() {
    // Cleared before the switch, because EndState would otherwise take the finished grip for a
    // broken one and put the load down.
    m_IsLifting = false;
    if (!Holdobj) return SwitchState(StateType::Idle);
    Holdobj->StartInteract(InteractiveType::Take, m_Character);
    Interaction().curInteractObj = Holdobj; // without its colliders it is no longer touched
    SwitchState(StateType::Hold);
}

void MechaTakeState::EndState() {
    MechaHandState::EndState();
    // Still set only if the state ends between the two events. Reading and clearing in one step
    // keeps a second end from putting the load down twice.
    if (std::exchange(m_IsLifting, false) && Holdobj)
        Holdobj->StartInteract(InteractiveType::PutDown, m_Character);
}

// Carrying

COMPONENT_FIELDS(MechaHoldDefaultState) {}

void MechaHoldDefaultState::StartState() {
    Show(AnimaStateId::Holding);
    // True on arrival from a take, when the object is chosen but not yet entered as held. Coming
    // back from a walk or a jump skips this and only stops the mech on the ground.
    if (!Data().iHoldObject && Interaction().curInteractObj) {
        Data().AddHoldObj(*Interaction().curInteractObj, InteractiveType::Pickup);
        return tc.Start(kLeastCarryTime);
    }
    if (Motor().IsGrounded()) Motor().ResetVelocity();
}

void MechaHoldDefaultState::StateUpdate(float) {
    if (!Data().iHoldObject) return SwitchState(StateType::Idle); // it was destroyed, or taken back
    Show(AnimaStateId::Holding);
    m_MechaDetection->IsHoldMoveWall();
    if (Actions().jumpAction) SwitchState(StateType::HoldJump);
    if (Actions().AxisMove.x != 0) SwitchState(StateType::HoldWalk);
}

COMPONENT_FIELDS(MechaHoldWalkState) {
    FIELD(isAI, "isAI");
    FIELD(animationEvents, "animationEvents");
    FIELD(speedFactor, "speedFactor");
}

void MechaHoldWalkState::StartState() {
    MindWalls();
    SlowWalk(speedFactor);
    OnAnimationEvent(animationEvents, "OnFootDown", [this] { Sound(Util::AiAudioType::mechaFootHeavy); });
}

void MechaHoldWalkState::StateUpdate(float) {
    if (!Data().iHoldObject) return WalkOrStand();
    // A press in the air is swallowed, and the rest of the update with it.
    if (Actions().jumpPressed) {
        if (Motor().IsGrounded()) SwitchState(StateType::HoldJump);
        return;
    }
    FaceAxis();
    const float axis = std::abs(Actions().AxisMove.x);
    // Either the stick or a pressed direction is enough, since a brain gives only the latter.
    if (axis > kAxisToWalk || HasMoveInput())
        Show(Motor().IsGrounded() ? AnimaStateId::HoldingWalk : AnimaStateId::HoldingAir);
    MindWalls();
    // A stick exactly at kAxisToWalk neither renews the pose above nor ends the walk.
    if (axis < kAxisToWalk && !HasMoveInput()) SwitchState(StateType::Hold);
}

void MechaHoldWalkState::MindWalls() const {
    if (!isAI) m_MechaDetection->IsHoldMoveWall();
}

COMPONENT_FIELDS(MechaHoldGroundingState) {}

void MechaHoldGroundingState::StartState() {
    Lock(kStandStill);
    Motor().ResetVelocity();
    Show(AnimaStateId::HoldingGround);
    RaiseDust();
    After(kLandingTime, [this] { SwitchState(StateType::Hold); });
}

// Letting go

COMPONENT_FIELDS(MechaHoldToss) {}

// In the air it throws at once. On the ground a button already released puts the load down, and
// one still held leaves the choice to StateUpdate.
void MechaHoldToss::StartState() {
    Begin(Data().iHoldObject);
    state = TossState::prepare;
    _takeTime = 0;
    if (!Senses().IsGround() && !Motor().IsGrounded())
        Throw(AnimaStateId::AirThrow);
    else if (!Actions().Interact)
        PutDown();
    On("HoldStartEnd", [this] { PutInHand(); });
    // The same event that grips in a take lets go here.
    On("HoldStart", [this] { Release(InteractiveType::PutDown); });
    On("Throw", [this] { Release(InteractiveType::Toss); });
}

void MechaHoldToss::StateUpdate(float dt) {
    if (Motor().IsGrounded()) Motor().SetVelocityX(0);
    // Once chosen, throwing or putting down is final, whatever the button does.
    if (state != TossState::prepare) return;
    if (!Actions().Interact) return PutDown();
    // With a dt of 0.125 the sums are 0.125, 0.25 and 0.375, so the third update throws; a release
    // before it puts the load down.
    if ((_takeTime += dt) > kThrowPress) Throw(AnimaStateId::GroundThrow);
}

void MechaHoldToss::EndState() {
    MechaHandState::EndState();
    // Waits for the end of the state, not for the release, so that a load just thrown does not hit
    // the mech during the follow-through.
    PassThrough(Character(), Holdobj, false);
}

void MechaHoldToss::Throw(AnimaStateId animation) {
    state = TossState::buffering;
    Show(animation);
    // Called as the throw begins; the load leaves the hand only at the Throw event.
    TossStr();
}

void MechaHoldToss::PutDown() {
    state = TossState::buffering;
    Show(AnimaStateId::HoldEnd);
}

void MechaHoldToss::Release(InteractiveType how) {
    Data().RemoveHoldObj(how);
    After(kFollowThroughTime, [this] { SwitchState(StateType::Idle); });
}

COMPONENT_FIELDS(MechaPutInState) {}

void MechaPutInState::StartState() {
    Begin(Interaction().curInteractObj);
    Show(AnimaStateId::HoldEnd);
    On("HoldStartEnd", [this] { PutInHand(); });
    On("HoldStart", [this] { HoldEndEnd(); });
}

// Switches to Idle even if the object is gone, so the mech does not stay stuck in the pose.
void MechaPutInState::HoldEndEnd() {
    PassThrough(Character(), Holdobj, false);
    if (Holdobj) Holdobj->StartInteract(InteractiveType::PutIn, m_Character);
    SwitchState(StateType::Idle);
}

} // namespace game
