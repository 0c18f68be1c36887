#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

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

} // namespace game
