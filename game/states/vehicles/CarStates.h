#pragma once

#include "game/characters/states/StateType.h"
#include "game/states/vehicles/VehicleStates.h"

// The car's states follow its flags, and time getting in and out. Driving does not depend on them.
namespace game {

// Between the two triggers of a leap. The driver cannot get out.
class CarLeapState final : public CarState {
    COMPONENT(CarLeapState, CarState)
public:
    CarLeapState() : CarState(StateType::SuspensionFly) {}

    void Reason(float dt) override;
    void Leap(); // to the right, wherever the car points

private:
    float speed = 10;
};

} // namespace game
