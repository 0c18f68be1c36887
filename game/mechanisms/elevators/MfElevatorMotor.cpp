/*
 * A ride is a chain of legs between neighbouring stops. MoveTo sets the goal, AutoMoveDir picks
 * the end of the next leg, and Drive carries the car there, announces the stop and picks again
 * until the stop reached is the goal.
 */
#include "game/mechanisms/elevators/MfElevatorMotor.h"

#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(MfElevatorMotor) {
    FIELD(elevatorRoot, "elevatorRoot");
    FIELD(movementSpeed, "movementSpeed");
    FIELD(movePoints, "movePoints");
    FIELD(isLocalMove, "isLocalMove");
}

void MfElevatorMotor::CheckFields(ContentReader& reader) const {
    if (movePoints.empty()) reader.Error("an elevator needs movePoints");
}

void MfElevatorMotor::MoveTo(int movePointIndex) {
    if (Clamped(movePointIndex) == toPointIndex) return;
    toPointIndex = Clamped(movePointIndex);
    // During a ride only the goal changes; Drive compares it at the end of the leg.
    if (std::exchange(_isMoving, true)) return;
    AutoMoveDir();
    startMoveAction.Call();
}

void MfElevatorMotor::BlockingMovement(int i) {
    if (!_isMoving) return;
    // Counting the leg's end as reached makes the next leg lead back: between 1 and 2, a call with
    // 0 heads for 1, then 0.
    curPointIndex = _moveToPoint;
    toPointIndex = Clamped(i);
    AutoMoveDir();
}

void MfElevatorMotor::SetPosByIndex(int i) {
    curPointIndex = toPointIndex = Clamped(i);
    Car().PutAt(movePoints[curPointIndex]);
    if (_isMoving) EndRide();
}

void MfElevatorMotor::AutoMoveDir() {
    _moveToPoint = Clamped(curPointIndex + (curPointIndex < toPointIndex ? 1 : -1));
}

void MfElevatorMotor::Drive(float dt) {
    if (!_isMoving) return;
    const Carriage car = Car();
    const Vector3 stop = movePoints[_moveToPoint];
    // Taken before Approach, because at the stop no direction would be left.
    const Vector3 heading = (stop - car.Place()).Normalised();
    if (!car.Approach(stop, movementSpeed * dt)) return;
    curPointIndex = _moveToPoint;
    arrivedAction.Call(curPointIndex);
    if (!_isMoving) return; // a listener has put it somewhere
    if (curPointIndex == toPointIndex) return EndRide();
    AutoMoveDir();
    car.TravelTo(stop + heading * (movementSpeed * dt));
}

void MfElevatorMotor::EndRide() {
    _isMoving = false; // first, so that a listener can send it off again
    stopMoveAction.Call();
}

} // namespace game
