/*
 * Sends a console's car to one fixed stop on activation, and reports through a script event
 * whether that is possible. It listens to the console's StateChangeEvent from OnStart until
 * OnDestroyed.
 */
#include "game/mechanisms/elevators/MfElevatorAssistController.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"
#include "game/mechanisms/elevators/MfElevatorController.h"

namespace game {

COMPONENT_FIELDS(MfElevatorAssistController) {
    FIELD(mainMfElevatorController, "mainMfElevatorController");
    FIELD(toPointIndex, "toPointIndex");
    FIELD(sendFsmEvent, "sendFsmEvent");
}

void MfElevatorAssistController::OnStart() {
    if (mainMfElevatorController)
        mainMfElevatorController->StateChangeEvent.Add(
            Bind<&MfElevatorAssistController::SendAvailability>(*this));
    // The event only tells of changes, so the first value has to be sent here.
    SendAvailability();
}

void MfElevatorAssistController::OnDestroyed() {
    if (mainMfElevatorController)
        mainMfElevatorController->StateChangeEvent.Remove(
            Bind<&MfElevatorAssistController::SendAvailability>(*this));
}

bool MfElevatorAssistController::IsAvailable() const {
    const Ref<MfElevatorController>& console = mainMfElevatorController;
    // During a ride curPointIndex still names the stop that was left, so the stop alone can't
    // tell; the car must also be at rest.
    return console && console->curPointIndex != toPointIndex && !console->IsMoving();
}

void MfElevatorAssistController::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Activate) return;
    Log::Note("ElevatorAssistController Control 执行");
    mainMfElevatorController->MoveToPoint(toPointIndex);
    _state = InteractiveObjState::Finished;
}

} // namespace game
