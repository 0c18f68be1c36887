#pragma once

#include "game/ai/AIState.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

// The walker that the robot drives in the base.
class DizeVehicleController final : public VehiclesController {
    COMPONENT(DizeVehicleController, VehiclesController)
public:
    void SetInitPos(Vector3 position) { StandOnGround(position); } // on the ground below it
    void SetAIState(AIState state);
    void Drive(bool drive, Ref<CharacterController> rider) override;
};

} // namespace game
