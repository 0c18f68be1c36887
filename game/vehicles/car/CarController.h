#pragma once

#include "game/characters/CharacterController.h"

namespace game {

class SteerInteract;

// The car that the robot drives.
class CarController : public CharacterController {
    COMPONENT(CarController, CharacterController)
public:
    static inline Ref<CarController> ins; // of the level; may be empty

    bool IsDrive() const { return _isDrive; }

    Ref<SteerInteract> steerInteract;

private:
    bool _isDrive = false;
};

} // namespace game
