#pragma once

#include "engine/base/Curve.h"
#include "game/foundation/time/PendingCall.h"
#include "game/interactives/core/InteractiveComponent.h"
#include "game/mechanisms/platforms/Carriage.h"

// Lifts without a motor: each ride takes the same time, however long its way.
namespace game {

// The way and the clock that all of them have.
class TimedRide {
public:
    int curPointIndex = 0, toPointIndex = 1; // the ends of the ride
    bool isMoving = false;

    void CheckFields(ContentReader& reader) const;

protected:
    bool RunClock(float dt); // true when the ride has ended, at either end
    Vector3 PlaceAt(float share) const;

    std::vector<Vector3> movePoints;
    float moveDuration = 10, _takeTime = 0; // s
    float _p = 0;                           // of the ride, 0 to 1
};

// A button that starts a ride.
class RideButton : public InteractiveComponent {
    COMPONENT(RideButton, InteractiveComponent)
public:
    void StartInteract(InteractiveType request, Sender sender) final;
    InteractiveObjState GetInteractiveObjState() final { return _state; }
    bool PlayDefaultAnima() final { return true; }

protected:
    RideButton() = default;
    virtual void OnPress() = 0;

private:
    InteractiveObjState _state = InteractiveObjState::Null;
};

// Each press takes it to its next point, and from the last to the first.
class ElevatorController final : public Motorised<RideButton>, public TimedRide {
    COMPONENT(ElevatorController, RideButton)
public:
    ElevatorController() { toPointIndex = 0; }

    void MoveToOpoint(int pointIndex);
    void GoBack(); // after a second, to where it came from

    using RideButton::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo& actionInfo) override;
    InteractiveType GetInteractiveType() override { return InteractiveType::Rests; }

private:
    void OnPress() override;
    void Drive(float dt) override;

    Ref<SceneObject> elevatorRoot; // without one a press moves nothing
    Ref<SceneObject> elevator;     // what moves
    bool useLocalPos = false, isOneWayElevator = false;
    PendingCall m_Hold;
};

// Calls such a lift to one point.
class ElevatorAssistController final : public RideButton {
    COMPONENT(ElevatorAssistController, RideButton)
public:
    using RideButton::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo&) override { return IsLiftElsewhere(); }

protected:
    void OnFrame() override;

private:
    void OnPress() override;
    bool IsLiftElsewhere() const; // and at rest

    Ref<ElevatorController> mainElevatorController;
    int toPointIndex = 0;
    Ref<Transform> m_Light; // optional; on while he can call it
};

// Turns such a lift back when something tagged "Obstacle" comes into its trigger.
class ElevatorObstacleTrigger final : public Component {
    COMPONENT(ElevatorObstacleTrigger, Component)
protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<ElevatorController> elevator;
};

// Each press plays the same ride from its beginning; a curve that ends at 0 brings it back.
class AutoElevatorController final : public Motorised<RideButton>, public TimedRide {
    COMPONENT(AutoElevatorController, RideButton)
public:
    float GetProgressPercent() const { return _takeTime / moveDuration; }

    using RideButton::CanInteract;
    bool CanInteract(const Ref<Interact>&, const CharacterActionInfo& actionInfo) override;

private:
    void OnPress() override;
    void Drive(float dt) override;

    Curve moveCurve = Curve::Line(0, 0, 1, 1);
    Ref<SceneObject> elevatorRoot;
};

// Goes forward while "MSG_SWITCH" is on, and backward while it is off.
class PressureElevatorController final : public Motorised<Component>, public TimedRide {
    COMPONENT(PressureElevatorController, Component)
public:
    void DoActive(bool isActive);

protected:
    void OnStart() override;

private:
    void Drive(float dt) override;

    Curve moveCurve = Curve::Line(0, 0, 1, 1);
    Ref<SceneObject> elevatorRoot;
    bool _isActive = false;
};

} // namespace game
