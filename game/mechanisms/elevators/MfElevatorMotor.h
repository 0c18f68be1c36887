#pragma once

#include "engine/message/Listeners.h"
#include "game/mechanisms/platforms/Carriage.h"

namespace game {

// Moves an elevator's car from stop to stop. Numbers of stops that it hasn't got mean the nearest one.
class MfElevatorMotor final : public Motorised<Component> {
    COMPONENT(MfElevatorMotor, Component)
public:
    Listeners<> startMoveAction, stopMoveAction;
    Listeners<int> arrivedAction; // at each stop of a ride
    int curPointIndex = 0;        // the stop that it reached last
    int toPointIndex = 0;

    void MoveTo(int movePointIndex); // during a ride it finishes its leg first
    void BlockingMovement(int i);    // during a ride it turns at once
    void SetPosByIndex(int i);       // ends a ride
    int StopCount() const { return int(movePoints.size()); }
    bool IsMoving() const { return _isMoving; }

    void CheckFields(ContentReader& reader) const;

private:
    void Drive(float dt) override;
    void EndRide();
    void AutoMoveDir();
    int Clamped(int stop) const { return std::clamp(stop, 0, StopCount() - 1); }
    Carriage Car() const { return {elevatorRoot, isLocalMove}; }

    Ref<SceneObject> elevatorRoot;
    float movementSpeed = 0; // units a second
    std::vector<Vector3> movePoints;
    bool isLocalMove = true;

    bool _isMoving = false;
    int _moveToPoint = 0; // the end of this leg
};

} // namespace game
