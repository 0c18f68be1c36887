/*
 * These lifts go by a clock, not by a speed. A press or a message only sets the clock and
 * isMoving; Drive then has RunClock turn the seconds into a share of the ride, and PlaceAt turns
 * that share into a point between two movePoints. ElevatorController takes the end it reached as
 * its next start, while the automatic and the pressure lift keep both ends and bend the share by a
 * curve.
 */
#include "game/mechanisms/elevators/TimedLifts.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterActionInfo.h"

namespace game {

constexpr float kTurnBackHold = 1; // s

void TimedRide::CheckFields(ContentReader& reader) const {
    const auto [lowest, highest] = std::minmax(curPointIndex, toPointIndex);
    // The 1 demands two points even when both indices are 0: a single point fails, as 1 <= 1.
    if (lowest < 0 || std::ssize(movePoints) <= std::max(highest, 1))
        reader.Error("a lift needs two movePoints or more, and indices among them");
    // RunClock divides by it.
    if (moveDuration <= 0) reader.Error("moveDuration must be above 0");
}

bool TimedRide::RunClock(float dt) {
    _takeTime += dt;
    _p = Clamp01(_takeTime / moveDuration);
    // The sign of dt decides which end counts: forward the ride lasts while _p is below 1,
    // backward while it is above 0. With a moveDuration of 10, a step of 0.2 from 9.9 s gives
    // 10.1, which is clamped to 1 and ends the ride.
    isMoving = dt > 0 ? _p < 1 : _p > 0;
    return !isMoving;
}

Vector3 TimedRide::PlaceAt(float share) const {
    return Lerp(movePoints.at(curPointIndex), movePoints.at(toPointIndex), share);
}

COMPONENT_FIELDS(RideButton) {}

// He tells it too when he leaves it, which is no second press.
void RideButton::StartInteract(InteractiveType request, Sender) {
    if (request != InteractiveType::Activate) return;
    OnPress();
    // Nothing sets this back, and CanInteract of the lifts doesn't ask for it, so later presses
    // still count.
    _state = InteractiveObjState::Finished;
}

// From point to point

COMPONENT_FIELDS(ElevatorController) {
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(elevator, "elevator");
    FIELD(movePoints, "movePoints");
    FIELD(moveDuration, "moveDuration");
    FIELD(curPointIndex, "curPointIndex");
    FIELD(toPointIndex, "toPointIndex");
    FIELD(useLocalPos, "useLocalPos");
    FIELD(isOneWayElevator, "isOneWayElevator");
    CALL(MoveToOpoint);
    CALL(GoBack);
}

bool ElevatorController::CanInteract(const Ref<Interact>&, const CharacterActionInfo& actionInfo) {
    // _p stays at 1 after an arrival, which closes a one-way lift to presses until MoveToOpoint
    // sets it to 0.
    return actionInfo.Interact && !isMoving && !(isOneWayElevator && _p >= 1);
}

void ElevatorController::OnPress() {
    Log::Note("Elevator Control 执行");
    // With three points the goal goes 1, 2, 0 and round again.
    if (++toPointIndex >= std::ssize(movePoints)) toPointIndex = 0;
    if (!elevatorRoot) return;
    _takeTime = 0;
    isMoving = true;
}

void ElevatorController::MoveToOpoint(int pointIndex) {
    if (pointIndex < 0 || pointIndex >= std::ssize(movePoints))
        return Log::Error(Object(), fmt::format("has no point {}", pointIndex));
    // The ride starts anew from curPointIndex, so the lift should be at rest; IsLiftElsewhere sees
    // to that for the assist button.
    _p = _takeTime = 0;
    toPointIndex = pointIndex;
    isMoving = true;
}

void ElevatorController::GoBack() {
    if (m_Hold.IsPending()) return; // a second part of the obstacle would turn it round again
    std::swap(curPointIndex, toPointIndex);
    // The mirrored clock keeps the car where it is: 3 s into a ride of 10 from A to B becomes 7 s
    // into the one from B to A, which is the same place.
    _takeTime = moveDuration - _takeTime;
    // The call does nothing; what counts is that it is pending, for Drive stands still and GoBack
    // is deaf until then.
    m_Hold.Start(kTurnBackHold, {*this, [] {}});
}

void ElevatorController::Drive(float dt) {
    if (!isMoving || m_Hold.IsPending()) return;
    // After the last step both ends are the same point, so PlaceAt gives the stop itself.
    if (RunClock(dt)) curPointIndex = toPointIndex;
    Carriage(elevator, useLocalPos).TravelTo(PlaceAt(_p));
}

COMPONENT_FIELDS(ElevatorAssistController) {
    FIELD(mainElevatorController, "mainElevatorController");
    FIELD(toPointIndex, "toPointIndex");
    FIELD(m_Light, "m_Light");
}

void ElevatorAssistController::OnFrame() {
    if (m_Light) m_Light->Object().SetActive(IsLiftElsewhere());
}

bool ElevatorAssistController::IsLiftElsewhere() const {
    const Ref<ElevatorController>& lift = mainElevatorController;
    return lift && lift->toPointIndex != toPointIndex && !lift->isMoving;
}

void ElevatorAssistController::OnPress() {
    Log::Note("ElevatorAssistController Control 执行");
    // Needs a lift; CanInteract refuses without one.
    mainElevatorController->MoveToOpoint(toPointIndex);
}

COMPONENT_FIELDS(ElevatorObstacleTrigger) { FIELD(elevator, "elevator"); }

void ElevatorObstacleTrigger::OnTriggerEnter(Collider& other) {
    if (other.Object().Tag() == "Obstacle") elevator->GoBack();
}

// Always the same ride

COMPONENT_FIELDS(AutoElevatorController) {
    FIELD(moveCurve, "moveCurve");
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(movePoints, "movePoints");
    FIELD(moveDuration, "moveDuration");
    FIELD(curPointIndex, "curPointIndex");
    FIELD(toPointIndex, "toPointIndex");
}

bool AutoElevatorController::CanInteract(const Ref<Interact>&, const CharacterActionInfo& actionInfo) {
    return actionInfo.Interact && !isMoving;
}

void AutoElevatorController::OnPress() {
    Log::Note("AutoElevatorController 执行事件");
    if (!elevatorRoot) return;
    _takeTime = 0;
    isMoving = true;
}

void AutoElevatorController::Drive(float dt) {
    if (!isMoving) return;
    // Only the clock goes back to 0. _p is still 1, so this last step places the car at the
    // curve's end, and GetProgressPercent reads 0 afterwards.
    if (RunClock(dt)) _takeTime = 0;
    Carriage(elevatorRoot, true).TravelTo(PlaceAt(moveCurve.At(_p)));
}

// While a switch is held

COMPONENT_FIELDS(PressureElevatorController) {
    FIELD(moveCurve, "moveCurve");
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(movePoints, "movePoints");
    FIELD(moveDuration, "moveDuration");
    FIELD(curPointIndex, "curPointIndex");
    FIELD(toPointIndex, "toPointIndex");
}

void PressureElevatorController::OnStart() {
    Messages::AddTo(*this, "MSG_SWITCH", Bind<&PressureElevatorController::DoActive>(*this));
}

void PressureElevatorController::DoActive(bool isActive) {
    _isActive = isActive;
    // A finished way forward has zeroed the clock but left _p at 1. Taken from _p, the clock has
    // the full moveDuration to run back through; halfway through 10 s it gets 5.
    if (!isActive) _takeTime = _p * moveDuration;
    isMoving = true;
}

void PressureElevatorController::Drive(float dt) {
    if (!isMoving) return;
    if (RunClock(_isActive ? dt : -dt)) _takeTime = 0;
    Carriage(elevatorRoot, true).TravelTo(PlaceAt(moveCurve.At(_p)));
}

} // namespace game
