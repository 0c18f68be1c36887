#pragma once

#include "game/vehicles/VehiclesController.h"

namespace game {

// The walking machine that lifts and pushes heavy things.
class MechaController : public VehiclesController {
    COMPONENT(MechaController, VehiclesController)
public:
    static inline Ref<MechaController> ins; // may be empty

    void UpdateBehaviour(float dt) override;
};

} // namespace game
