#pragma once

#include "game/interactives/core/InteractiveComponent.h"

namespace game {

// A plate in the road that the car presses, and that can lock its wheels.
class CarPressSwitch : public InteractiveComponent {
    COMPONENT(CarPressSwitch, InteractiveComponent)
public:
    void AdjustLockPos(bool isLock); // locking moves the locks to the car's wheels
};

} // namespace game
