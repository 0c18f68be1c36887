/*
 * Shows and sounds what an elevator does: lamps, doors, noises and events for scripts. Each
 * attachment hooks itself to the motor and the elevator when enabled and unhooks when disabled,
 * and the hooks then call its virtual methods. The handlers read the current stop and the
 * destination from these two at the time of the call, and keep little state of their own.
 */
#include "game/mechanisms/elevators/ElevatorAttachments.h"

#include "engine/animation/Animator.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"
#include "game/mechanisms/elevators/Elevator.h"

ENUM_NAMES(game::ElevatorDoor::DoorState, 0, 3);

namespace game {

constexpr float kFloorLampsStayOn = 2; // s after a ride

COMPONENT_FIELDS(ElevatorAttachment) { FIELD(elevator, "elevator"); }

// Adding and removing run through the same list, so a hook added here is also taken away. Without
// an elevator or its motor the attachment stays deaf.
void ElevatorAttachment::Listen(bool on) {
    if (!elevator || !elevator->move) return;
    const auto hear = [on](auto& hook, const auto& handler) {
        on ? hook.Add(handler) : hook.Remove(handler);
    };
    hear(elevator->move->startMoveAction, Bind<&ElevatorAttachment::OnStartMoveAction>(*this));
    hear(elevator->move->arrivedAction, Bind<&ElevatorAttachment::OnArrivedAction>(*this));
    hear(elevator->move->stopMoveAction, Bind<&ElevatorAttachment::OnStopMoveAction>(*this));
    hear(elevator->interactionActivate, Bind<&ElevatorAttachment::OnActivate>(*this));
    hear(elevator->Switch, Bind<&ElevatorAttachment::OnSwitchAction>(*this));
    hear(elevator->resetState, Bind<&ElevatorAttachment::OnResetState>(*this));
    hear(elevator->restoreToSavedStatus, Bind<&ElevatorAttachment::OnRestoreToSavedStatus>(*this));
}

// Lamps

COMPONENT_FIELDS(ElevatorDisplayer) {}

COMPONENT_FIELDS(NewElevatorDisplayer) {
    FIELD(Num, "Num");
    FIELD(NumNode, "NumNode");
}

static void SetId(const Ref<Animator>& lamp, NewElevatorDisplayer::AniState state) {
    // The enum's order is what the animator receives: 0 for Idle, 1 for Blink, 2 for Cur.
    lamp->SetInt("Id", int(state));
}

void NewElevatorDisplayer::Init() {
    ShowNothing();
    // Lamps beyond the stops are hidden, and there is one link fewer than stops: 4 stops show 4
    // lamps and 3 links.
    const int stops = elevator->move->StopCount();
    for (int i = 0; i < std::ssize(Num); ++i) Num[i]->Object().SetActive(i < stops);
    for (int i = 0; i < std::ssize(NumNode); ++i) NumNode[i]->Object().SetActive(i < stops - 1);
}

void NewElevatorDisplayer::OnActivate(bool obj) {
    isActivate = obj;
    if (!isActivate) return;
    ShowFloor();
    // Otherwise the lamps of an earlier ride could go out while the lever is held.
    tp.Cancel();
}

void NewElevatorDisplayer::OnStartMoveAction() { ShowRideTo(elevator->move->toPointIndex); }
// The elevator has copied the motor's destination before it calls this hook.
void NewElevatorDisplayer::OnSwitchAction(int) { ShowRideTo(elevator->toPointIndex); }

void NewElevatorDisplayer::OnStopMoveAction() {
    ShowFloor();
    // While somebody holds the lever the lamps stay on.
    if (!isActivate) tp.Start(kFloorLampsStayOn, Bind<&NewElevatorDisplayer::ShowNothing>(*this));
}

void NewElevatorDisplayer::ShowNothing() {
    for (const Ref<Animator>& lamp : Num) SetId(lamp, AniState::Idle);
    for (const Ref<Animator>& link : NumNode) SetId(link, AniState::Idle);
}

void NewElevatorDisplayer::ShowFloor() {
    // Everything is cleared first, so that no lamp of an earlier stop or destination stays lit.
    ShowNothing();
    SetId(Num.at(elevator->move->curPointIndex), AniState::Cur);
}

void NewElevatorDisplayer::ShowRideTo(int stop) {
    // The floor comes first because it clears all lamps; the blink set before it would be lost.
    ShowFloor();
    if (!elevator->move->IsMoving()) return; // it is there already, or its lever was let go of
    SetId(Num.at(stop), AniState::Blink);
}

// Doors

COMPONENT_FIELDS(ElevatorDoor) {
    FIELD(LDoor, "LDoor");
    FIELD(RDoor, "RDoor");
    FIELD(doors, "doors");
}

// The list needs an entry for every stop, as at throws for a missing one.
void ElevatorDoor::OnStopMoveAction() { Open(doors.at(elevator->move->curPointIndex)); }

void ElevatorDoor::Open(DoorState which) const {
    // The animator gets 0 to open and 1 to shut. L gives the left door 0 and the right one 1; Null
    // shuts both and All opens both. An elevator may have just one door.
    for (const auto& [door, side] : {std::pair(LDoor, DoorState::L), std::pair(RDoor, DoorState::R)})
        if (door) door->SetInt("Id", which == side || which == DoorState::All ? 0 : 1);
}

// Camera and sound

COMPONENT_FIELDS(ElevatorCamera) {
    FIELD(CamPos, "CamPos");
    FIELD(CamOffsetY, "CamOffsetY");
}

COMPONENT_FIELDS(ElevatorSound) {
    FIELD(MovingSoundIndex, "MovingSoundIndex");
    FIELD(SoundOverride, "SoundOverride");
    FIELD(StartSound, "StartSound");
    FIELD(MovingSound, "MovingSound");
    FIELD(StopSound, "StopSound");
}

void ElevatorSound::OnStartMoveAction() {
    if (!SoundOverride) return PlayRideStart(Object(), MovingSoundIndex);
    Util::AudioTool::Instance().PostSound(Object(), StartSound);
    // Goes on during the ride until OnStopMoveAction posts the same sound with false.
    Util::AudioTool::Instance().PostSound(Object(), MovingSound);
}

void ElevatorSound::OnStopMoveAction() {
    if (!SoundOverride) return PlayRideStop(Object(), MovingSoundIndex);
    Util::AudioTool::Instance().PostSound(Object(), StopSound);
    Util::AudioTool::Instance().PostSound(Object(), MovingSound, false);
}

void ElevatorSound::OnSwitchAction(int step) {
    // A step of 0 asks for no other stop, so the lever makes no noise.
    if (step != 0) PlayElevatorLever(Object());
}

// Events

COMPONENT_FIELDS(ElevatorEvent) {
    FIELD(InteractionStr, "InteractionStr");
    FIELD(InteractionEnd, "InteractionEnd");
    FIELD(StartMove, "StartMove");
    FIELD(Arrived, "Arrived");
    FIELD(StopMove, "StopMove");
    FIELD(ResetState, "ResetState");
    FIELD(RestoreToSavedStatus, "RestoreToSavedStatus");
    FIELD(uInteractionStr, "uInteractionStr");
    FIELD(uInteractionEnd, "uInteractionEnd");
    FIELD(uStartMove, "uStartMove");
    FIELD(uArrived, "uArrived");
    FIELD(uStopMove, "uStopMove");
    FIELD(uResetState, "uResetState");
    FIELD(uRestoreToSavedStatus, "uRestoreToSavedStatus");
}

static void PassOn(const Util::SendFSmEvent& machines, const CallList& wired, std::optional<int> value = {}) {
    // Tests whether there is a value, not whether it is zero, so an arrival at stop 0 still passes
    // its number on.
    value ? machines.Send_FsmSetValue(*value) : machines.Send_Fsm();
    wired.Invoke();
}

void ElevatorEvent::OnStartMoveAction() { PassOn(StartMove, uStartMove); }
void ElevatorEvent::OnArrivedAction(int stop) { PassOn(Arrived, uArrived, stop); }
void ElevatorEvent::OnStopMoveAction() { PassOn(StopMove, uStopMove); }
void ElevatorEvent::OnResetState() { PassOn(ResetState, uResetState); }

void ElevatorEvent::OnActivate(bool obj) {
    // Taking the lever and letting go arrive through one hook and are split here into two events.
    obj ? PassOn(InteractionStr, uInteractionStr) : PassOn(InteractionEnd, uInteractionEnd);
}

void ElevatorEvent::OnRestoreToSavedStatus(int step) {
    PassOn(RestoreToSavedStatus, uRestoreToSavedStatus, step);
}

} // namespace game
