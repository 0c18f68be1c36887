#pragma once

#include "game/interactives/areas/EffectArea.h"
#include "game/vehicles/car/CarController.h"

namespace game {

// Marks a trigger for the car, which acts on it as it enters and leaves.
class CarSteerArea final : public Component {
    COMPONENT(CarSteerArea, Component)
public:
    enum class AreaType {
        NoDownCar, // the driver cannot get out in it
        LeapStr,   // leap drive from here
        LeapEnd,   // to here
        Filth,
    };

    AreaType areaType = AreaType::NoDownCar;
};

// Tells scripts whether the car is in it.
class CarDetectArea final : public EffectArea<CarController> {
    COMPONENT(CarDetectArea, Component)
public:
    bool hasBlock = false;

protected:
    void Enter(CarController&) override { hasBlock = true; }
    void Leave(CarController&) override { hasBlock = false; }
};

} // namespace game
