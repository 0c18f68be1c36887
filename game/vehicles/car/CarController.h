#pragma once

#include "game/vehicles/VehiclesController.h"

namespace game {

class SteerInteract;
class UpDownCarInteract;

// The car that the robot drives.
class CarController : public VehiclesController {
    COMPONENT(CarController, VehiclesController)
public:
    static inline Ref<CarController> ins; // of the level; may be empty

    bool IsDrive() const { return _isDrive; }

    Ref<SteerInteract> steerInteract;
    Ref<UpDownCarInteract> upDownCarInteract;

private:
    bool _isDrive = false;
};

} // namespace game
