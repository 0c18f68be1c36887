/*
 * Runs a lever console that sends a car between numbered stops. Taking hold places and locks the
 * user, and his input reaches DoAction, which moves toPointIndex, tells the receivers and starts a
 * ride. Drive then brings the car nearer until Arrive copies toPointIndex into curPointIndex.
 * Between the two, curPointIndex is the stop that the car left and _isMoving is true. MoveToPoint
 * starts a ride without a user, and the checkpoint methods put the car at a stop directly.
 */
#include "game/mechanisms/elevators/MfElevatorController.h"

#include "engine/type/Fields.h"
#include "game/characters/model/AnimaStateId.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/PresentationTool.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kStepLockOut = 1;       // s between two steps
constexpr float kLeverGripDelay = 0.1f; // s
constexpr float kOnSpotSquared = 0.03f * 0.03f;
constexpr int kHoistSound = 1;
constexpr Locked kLocksAtLever = Locked::Rotate | Locked::Move;

COMPONENT_FIELDS(MultilayerInteractiveEventTrigger) {
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(movementSpeed, "movementSpeed");
    FIELD(movePoints, "movePoints");
    FIELD(ikObject, "ikObject");
    FIELD(ikPos, "ikPos");
    FIELD(interactivePositions, "interactivePositions");
    FIELD(isLocalMove, "isLocalMove");
    FIELD(send, "send");
    FIELD(fsmEvent, "fsmEvent");
    FIELD(MoveStr, "MoveStr");
    FIELD(MoveStartSound, "MoveStartSound");
    FIELD(MoveEnd, "MoveEnd");
    FIELD(MoveEndSound, "MoveEndSound");
    FIELD(CamPos, "CamPos");
    FIELD(CamOffsetY, "CamOffsetY");
    FIELD(SaveDelta, "SaveDelta");
    FIELD(SoundOverride, "SoundOverride");
    FIELD(StartSound, "StartSound");
    FIELD(MovingSound, "MovingSound");
    FIELD(StopSound, "StopSound");
    CALL(MoveToPoint);
}

COMPONENT_FIELDS(MfElevatorController) {}

void MultilayerInteractiveEventTrigger::CheckFields(ContentReader& reader) const {
    // PlaceLever indexes ikPos with a stop, so both lists must be equally long.
    if (movePoints.empty() || ikPos.size() != movePoints.size())
        reader.Error("it needs movePoints, and one of ikPos for each");
    if (interactivePositions.size() != 2) reader.Error("it needs two interactivePositions");
}

void MultilayerInteractiveEventTrigger::OnDestroyed() {
    Console::OnDestroyed();
    // The console may go away during a ride, before Arrive could return the camera.
    m_Camera.GiveBack();
}

// The one who works it

Transform& MultilayerInteractiveEventTrigger::SpotFor(const CharacterController& character) {
    // Only the horizontal distance counts. For a character at 4 and spots at 3 and 6 the distances
    // are 1 and 2, so the first spot wins; on a tie it is the second.
    const auto away = [&](int i) {
        return std::abs(character.Position().x - interactivePositions[i]->Position().x);
    };
    curIntPos = interactivePositions[away(0) < away(1) ? 0 : 1];
    return *curIntPos;
}

Vector3 MultilayerInteractiveEventTrigger::InteractPos(const Ref<Interact>&, Sender sender) {
    if (!sender) return GetTransform().Position();
    Transform& spot = SpotFor(*sender);
    // Looks from 0.5 above the spot to 0.5 below it and moves the spot itself onto the ground,
    // with z set to 0. If there is no ground the spot stays.
    const Vector2 above = Vector2(spot.Position()) + Vector2(0, 0.5f);
    if (const CastHit ground = Util::Physics2Dt::Raycast(above, {0, -1}, 1, LayerMgr::GroundMask()))
        spot.SetPosition(Vector3(ground.point, 0));
    return spot.Position();
}

void MultilayerInteractiveEventTrigger::TakeHold() {
    _state = InteractiveObjState::InAction;
    // Called for its side effects: it chooses curIntPos and grounds it, which Face and KeepOnSpot
    // below rely on.
    InteractPos({}, m_User.Character());
    m_User.Face(curIntPos == interactivePositions[0]);
    KeepOnSpot();
    m_User.Stop();
    m_User.Lock(kLocksAtLever);
    m_User.Show(AnimaStateId::Idel_Rs);
    Later(kLeverGripDelay, [this] {
        // He may have left during the delay; the hands must not then be tied to the lever.
        if (!m_User || _state != InteractiveObjState::InAction) return;
        ActiveIK(true);
        UpdateIKObjectPos();
    });
}

void MultilayerInteractiveEventTrigger::KeepOnSpot() {
    m_User->m_Motor2D->UpdateDynamicGround(); // afterwards it would carry him a second time
    // Offsets up to 0.03 are left alone, so he isn't moved again in every step.
    if (Vector2(curIntPos->Position() - m_User->Position()).LengthSquared() > kOnSpotSquared)
        m_User.PutAt(curIntPos->Position());
}

void MultilayerInteractiveEventTrigger::SetUserActionInfo(const CharacterActionInfo& action) {
    if (!m_User) return;
    if (!action.Interact) return Finish();
    KeepOnSpot();
    const int dir = GetInputDir(action);
    // The limits are those of the stop last reached. During a ride from 0 to 1 a step down is
    // refused, while a step up, with three stops, makes 2 the target.
    if (dir != 0 && curPointIndex + dir >= 0 && curPointIndex + dir <= LastStop()) DoAction(dir);
}

Ways MultilayerInteractiveEventTrigger::SteeredBy() {
    const int up = curPointIndex < LastStop() ? int(Ways::Up) : 0;
    return Ways(up | (curPointIndex > 0 ? int(Ways::Down) : 0));
}

void MultilayerInteractiveEventTrigger::Finish() {
    // Set before the check for a user, so that the state ends even when nobody holds the lever.
    _state = InteractiveObjState::Finished;
    if (!m_User) return;
    m_User.Unlock(kLocksAtLever);
    LetGo();
}

void MultilayerInteractiveEventTrigger::LetGo() {
    ActiveIK(false);
    // A dead user keeps the pose he has.
    if (!m_User->IsDie()) m_User.Show(AnimaStateId::Idle);
}

static IKType LeadingHand(const ConsoleUser& user) {
    return user->m_Motor2D->IsFacingRight() ? IKType::Right : IKType::Left;
}

void MultilayerInteractiveEventTrigger::ActiveIK(bool isActive) {
    if (const Ref<IKManager> limbs = m_User.Limbs()) limbs->SetIkAct(LeadingHand(m_User), isActive);
}

void MultilayerInteractiveEventTrigger::UpdateIKObjectPos() {
    PlaceLever(toPointIndex);
    if (const Ref<IKManager> limbs = m_User.Limbs())
        limbs->SetIkPos(LeadingHand(m_User), ikObject->GetTransform().Position(), ConsoleUser::kAtOnce);
}

void MultilayerInteractiveEventTrigger::PlaceLever(int stop) {
    ikObject->GetTransform().SetLocalPosition(ikPos.at(stop));
}

// Rides

void MultilayerInteractiveEventTrigger::DoAction(int dir) {
    // A held direction arrives in every step; the lock-out turns it into at most one stop per
    // second.
    if (!m_LockOut.IsOver()) return;
    m_LockOut.Start(kStepLockOut);
    debug::log("MfElevatorControlAbility 执行事件 ", dir);
    // Counts from the target, not from the stop last reached, so steps taken during a ride add up.
    toPointIndex = std::clamp(toPointIndex + dir, 0, LastStop());
    Announce(toPointIndex);
    if (elevatorRoot) StartRide();
    PlayElevatorLever(Object());
    UpdateIKObjectPos();
    // Comes after StartRide, so that listeners who ask IsMoving already get true.
    StateChangeEvent.Call();
}

void MultilayerInteractiveEventTrigger::Announce(int machineValue) {
    // This one is true for stop 1 alone; the other two calls carry numbers.
    send.Send_ACTIVATE(toPointIndex == 1);
    send.Send_ACTIVATE_MULTI(toPointIndex);
    fsmEvent.Send_FsmSetValue(machineValue);
}

void MultilayerInteractiveEventTrigger::MoveToPoint(int pointIndex) {
    // Being first, a throw leaves the target and the ride as they were.
    PlaceLever(pointIndex); // throws for a stop that there isn't
    toPointIndex = pointIndex;
    StartRide();
}

void MultilayerInteractiveEventTrigger::StartRide() {
    _isMoving = true;
    PlayRideSound(true);
    m_Camera.FixOn(CamPos, CamOffsetY);
}

void MultilayerInteractiveEventTrigger::Drive(float dt) {
    if (!_isMoving || !elevatorRoot) return;
    // A speed of 2 and a dt of 0.02 allow 0.04 in this step.
    if (Car().Approach(movePoints[toPointIndex], movementSpeed * dt)) Arrive();
}

void MultilayerInteractiveEventTrigger::Arrive() {
    curPointIndex = toPointIndex;
    PlayRideSound(false);
    m_Camera.GiveBackSoon(*this);
    // Both this and curPointIndex must be set before StateChangeEvent: MfElevatorAssistController
    // reads them in its handler to tell whether its stop can be called.
    _isMoving = false;
    StateChangeEvent.Call();
    MoveEnd.Invoke();
    Util::ExtendTool::PostSound(MoveEndSound, Object());
}

void MultilayerInteractiveEventTrigger::PlayRideSound(bool isRiding) {
    const bool hums = std::exchange(m_IsHeard, isRiding); // a step during a ride must not start a second hum
    if (SoundOverride) {
        // A step during a ride ends the old hum before it posts the start sound and a new one.
        // Without the override such a step posts elevatorStart in place of a second PlayRideStart.
        if (hums) Util::ExtendTool::StopSound(MovingSound, Object());
        Util::ExtendTool::PostSound(isRiding ? StartSound : StopSound, Object());
        if (isRiding) Util::ExtendTool::PostSound(MovingSound, Object());
    } else if (!isRiding) {
        PlayRideStop(Object(), kHoistSound);
    } else if (hums) {
        Util::AudioTool::Instance().PostSound(Object(), Util::ObjectAudioType::elevatorStart);
    } else {
        PlayRideStart(Object(), kHoistSound);
    }
}

// Checkpoints

// A ride goes on, and so arrives here in its next step.
void MultilayerInteractiveEventTrigger::PlaceAt(int stop) {
    curPointIndex = toPointIndex = stop;
    _state = InteractiveObjState::Null;
    // Otherwise a step taken just before the checkpoint could block the first one after it.
    m_LockOut.Cancel();
    if (elevatorRoot) Car().PutAt(movePoints.at(stop));
}

void MultilayerInteractiveEventTrigger::ResetState() {
    Console::ResetState();
    PlaceAt(0);
    PlaceLever(0);
}

void MultilayerInteractiveEventTrigger::RestoreToSavedStatus(int lastStep) {
    // With a SaveDelta of 10 and stops 0 to 2, a saved step of 11 gives stop 1. A step of 15 gives
    // 5, which doesn't exist, so the car goes to stop 2, as it does for a negative result.
    const int stop = lastStep - SaveDelta;
    PlaceAt(stop < 0 || stop > LastStop() ? LastStop() : stop);
    // PlaceAt tells nobody, so this receiver is brought up to date here.
    send.Send_ACTIVATE(curPointIndex == 1);
}

} // namespace game
