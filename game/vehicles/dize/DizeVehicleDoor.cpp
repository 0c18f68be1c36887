/*
 * Runs a door that the walker opens by holding interact and then up. StartInteract pins the walker
 * at the door, SetUserActionInfo counts the holding time and either lets go or starts the opening,
 * and OnFrame counts the opening out and marks the door open. The two phases share state and
 * _isOpenning: input counts only while the first is InAction and the second is false, so an
 * opening that has begun can no longer be cancelled by releasing interact.
 */
#include "game/vehicles/dize/DizeVehicleDoor.h"

#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/characters/model/IKManager.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/vehicles/dize/DizeVehicleController.h"

namespace game {

constexpr Locked kAtTheDoor = Locked::Rotate | Locked::Move;

COMPONENT_FIELDS(DizeVehicleDoor) {
    FIELD(door, "door");
    FIELD(interactPos, "interactPos");
    FIELD(startTime, "startTime");
    FIELD(openingTime, "openingTime");
    FIELD(isOpen, "isOpen");
    FIELD(isGoingBack, "isGoingBack");
    FIELD(UpOffset, "UpOffset");
    FIELD(startOpenEvent, "startOpenEvent");
    CALL(SetIkActive);
    CALL(SetIkPos);
}

void DizeVehicleDoor::StartInteract(InteractiveType, Sender sender) {
    isGoingBack = false;
    state = InteractiveObjState::InAction;
    _vehicle = sender.As<DizeVehicleController>();
    if (!_vehicle) return;
    _vehicle->Lock(kAtTheDoor, true);
    _vehicle->m_Motor2D->ResetVelocity();
    _vehicle->m_Motor2D->Teleport(interactPos->Position());
    _vehicle->m_Animators()->SetAnimatorState(AnimaStateId::OpenDoor);
    _startTakeTime = 0;
    _isOpenning = false;
}

void DizeVehicleDoor::SetUserActionInfo(const CharacterActionInfo& action) {
    if (!_vehicle || _isOpenning || state != InteractiveObjState::InAction) return;
    if (!action.Interact) return LetGo(InteractiveObjState::Canceled);
    // The time grows whether or not up is held. With the default of 1.1 s, up at 1.0 s does
    // nothing yet, while up at 1.2 s opens at once.
    if ((_startTakeTime += Clock::FrameTime()) > startTime && action.up) StartOpening();
}

void DizeVehicleDoor::StartOpening() {
    _vehicle->m_Animators()->SetAnimatorState(AnimaStateId::OpenDoor_2);
    _takenTime = 0;
    _isOpenning = true;
    startOpenEvent.Send_Fsm();
}

void DizeVehicleDoor::OnFrame() {
    if (!_isOpenning || (_takenTime += Clock::FrameTime()) <= openingTime) return;
    isOpen = true;
    _isOpenning = false;
    LetGo(InteractiveObjState::Finished);
}

void DizeVehicleDoor::LetGo(InteractiveObjState how) {
    state = how;
    if (_vehicle) _vehicle->Lock(kAtTheDoor, false);
}

void DizeVehicleDoor::RestoreToSavedStatus(int) {
    state = InteractiveObjState::Finished;
    isOpen = true;
    isGoingBack = false;
    // Only the height changes, and it is set outright rather than added, so restoring twice leaves
    // the leaf in the same place.
    const Vector3 shut = door->LocalPosition();
    door->SetLocalPosition({shut.x, UpOffset, shut.z});
}

void DizeVehicleDoor::SetIkActive(bool isActive) {
    if (_vehicle) _vehicle->ikManager->SetIkAct(IKType::Left, isActive);
}

void DizeVehicleDoor::SetIkPos(Vector3 position) {
    if (_vehicle) _vehicle->ikManager->SetIkPos(IKType::Left, position, -1);
}

} // namespace game
