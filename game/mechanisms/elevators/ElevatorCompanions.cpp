/*
 * Adds call buttons, a guard that sends a blocked car back, and a notice to a script machine on
 * deactivation. Buttons and guard ask the motor for its stops and send their requests through the
 * elevator, so that its listeners hear of them. The notice depends on neither and answers a
 * message alone.
 */
#include "game/mechanisms/elevators/ElevatorCompanions.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/foundation/playback/ScriptMachineTool.h"
#include "game/mechanisms/elevators/Elevator.h"

namespace game {

COMPONENT_FIELDS(CallElevatorIndicatorInteract) {
    FIELD(elevator, "elevator");
    FIELD(tierId, "tierId");
    FIELD(Ligh, "Ligh");
}

void CallElevatorIndicatorInteract::OnEnabled() {
    Listen(true);
    // The destination may have changed while nothing was listening, so the lamp is set anew.
    OnSwitchLigh();
}

void CallElevatorIndicatorInteract::Listen(bool on) {
    if (!elevator || !elevator->move) return;
    const auto hear = [on](auto& hook, const auto& handler) {
        on ? hook.Add(handler) : hook.Remove(handler);
    };
    // Hooks without an argument and those with a number need different handlers, hence two loops.
    for (Listeners<>* hook : {&elevator->move->startMoveAction, &elevator->callSwitch, &elevator->resetState})
        hear(*hook, Bind<&CallElevatorIndicatorInteract::OnSwitchLigh>(*this));
    for (Listeners<int>* hook : {&elevator->Switch, &elevator->restoreToSavedStatus})
        hear(*hook, Bind<&CallElevatorIndicatorInteract::OnSwitchAction>(*this));
}

bool CallElevatorIndicatorInteract::IsCarElsewhere() const {
    // Compares with the destination, so the lamp goes out as soon as the car is on its way here.
    // Without an elevator the answer is false and the button cannot be used.
    return elevator && tierId != elevator->move->toPointIndex;
}

void CallElevatorIndicatorInteract::OnSwitchLigh() {
    if (Ligh) Ligh->Object().SetActive(IsCarElsewhere());
}

bool CallElevatorIndicatorInteract::CanInteract(const Ref<Interact>&, const CharacterActionInfo&) {
    OnSwitchLigh();
    return IsCarElsewhere();
}

void CallElevatorIndicatorInteract::StartInteract(InteractiveType request, Sender) {
    if (request == InteractiveType::Activate) elevator->CallSwitch(tierId);
}

COMPONENT_FIELDS(BlockingElevatorMovement) {
    FIELD(elevator, "elevator");
    FIELD(hasIgnoreFloor, "hasIgnoreFloor");
    FIELD(ignoreCurIndex, "ignoreCurIndex");
}

void BlockingElevatorMovement::OnTriggerEnter(Collider&) {
    const int left = elevator->move->curPointIndex;
    // Once sent back, the car's destination equals the stop it left, so further touches on the way
    // do nothing. From 1 to 2, the first touch makes 1 the destination again.
    if ((hasIgnoreFloor && left == ignoreCurIndex) || left == elevator->move->toPointIndex) return;
    debug::log("碰到障碍,往回走层", left);
    elevator->BlockingMovement(left);
}

COMPONENT_FIELDS(ElevatorEventDispatcher) {
    FIELD(FsmName, "FsmName");
    FIELD(StopEventStr, "StopEventStr");
}

void ElevatorEventDispatcher::OnStart() {
    Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ElevatorEventDispatcher::OnActivate>(*this));
}

void ElevatorEventDispatcher::OnActivate(bool active) {
    // Only the end of an activation is passed on; a true is ignored.
    if (!active) Util::ExtendTool::toSendObjFsmEvent(Ref<SceneObject>(Object()), StopEventStr, FsmName);
}

} // namespace game
