/*
 * Turns messages, calls and checkpoints into commands for the motor, then tells the listeners.
 * Each request goes to the motor first, and its destination is copied back before the listeners
 * are called, since they read it. Where the car begins depends on CkpCtrl: at once at a fixed
 * stop, or at the checkpoint's floor when the scene starts.
 */
#include "game/mechanisms/elevators/Elevator.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/mechanisms/elevators/ElevatorAttachments.h"

namespace game {

using CkpFloor = Elevator::CkpFloor;

RECORD_FIELDS(CkpFloor) {
    FIELD(CkpId, "CkpId");
    FIELD(Floor, "Floor");
}

COMPONENT_FIELDS(Elevator) {
    FIELD(InitPointIndex, "InitPointIndex");
    FIELD(RestorePointIndex, "RestorePointIndex");
    FIELD(move, "move");
    FIELD(CkpCtrl, "CkpCtrl");
    FIELD(CkpCtrlFloors, "CkpCtrlFloors");
    CALL(CallSwitch);
}

// StartCkpControl takes the first entry that matches, so a second one with the same id would never
// be used.
void Elevator::CheckFields(ContentReader& reader) const {
    for (const CkpFloor& entry : CkpCtrlFloors)
        if (std::ranges::count(CkpCtrlFloors, entry.CkpId, &CkpFloor::CkpId) > 1)
            return reader.Error("CkpCtrlFloors names " + std::to_string(entry.CkpId) + " twice");
}

void Elevator::OnCreated() {
    Messages::AddTo(*this, "MSG_ACTIVATE_MULTI", Bind<&Elevator::OnSwitch>(*this));
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&Elevator::OnActivate>(*this));
    Messages::AddTo(*this, "MSG_IS_DRAG", Bind<&Elevator::OnIsDrag>(*this));
    if (CkpCtrl)
        Messages::Add("MSG_SCENE_INIT", Bind<&Elevator::StartCkpControl>(*this));
    else
        move->SetPosByIndex(InitPointIndex);
}

// Requests

void Elevator::OnSwitch(int step) {
    // Counts from the destination, not from where the car is, so pulls add up: on the way to 1,
    // another step of 1 asks for 2.
    move->MoveTo(move->toPointIndex + step);
    toPointIndex = move->toPointIndex;
    Switch.Call(step);
}

void Elevator::CallSwitch(int floor) {
    move->MoveTo(floor);
    toPointIndex = move->toPointIndex;
    callSwitch.Call();
}

void Elevator::BlockingMovement(int i) {
    move->BlockingMovement(i);
    toPointIndex = move->toPointIndex;
    callSwitch.Call();
}

Callback<bool(float)> Elevator::OnIsDrag() { return Bind<&Elevator::IsDrag>(*this); }

// With 3 stops and destination 2, a dir of 1 gives 3 and is refused, while -1 gives 1 and is
// allowed.
bool Elevator::IsDrag(float dir) const {
    const float stop = float(move->toPointIndex) + dir;
    return stop > -1 && stop < float(move->StopCount());
}

void Elevator::OnActivate(bool obj) {
    isActivate = obj;
    interactionActivate.Call(obj);
}

// Checkpoints

void Elevator::StartCkpControl() {
    // Only the first scene message places the car; later ones leave it where it is.
    if (std::exchange(m_inited, true)) return;
    const auto entry = std::ranges::find(CkpCtrlFloors, Util::GlobalData().CurCheckPoint, &CkpFloor::CkpId);
    if (entry == CkpCtrlFloors.end()) return move->SetPosByIndex(InitPointIndex);
    debug::log("对应的层: ", entry->Floor);
    move->SetPosByIndex(entry->Floor);
    // The doors open by the motor's current stop, so the car has to be placed first.
    if (const Ref<ElevatorDoor> doors = move->Get<ElevatorDoor>()) doors->OnStopMoveAction();
}

void Elevator::ResetState() {
    move->SetPosByIndex(InitPointIndex);
    resetState.Call();
}

void Elevator::RestoreToSavedStatus(int _lastStep) {
    move->SetPosByIndex(RestorePointIndex);
    restoreToSavedStatus.Call(_lastStep);
}

} // namespace game
