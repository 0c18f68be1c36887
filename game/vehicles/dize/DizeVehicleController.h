#pragma once

#include "game/characters/CharacterController.h"

namespace game {

// The walker that the robot drives in the base.
class DizeVehicleController final : public CharacterController {
    COMPONENT(DizeVehicleController, CharacterController)
public:
    void SetInitPos(Vector3 position); // on the ground below it
    void Activate(bool active);
    void Drive(bool drive, Ref<CharacterController> rider);
};

} // namespace game
