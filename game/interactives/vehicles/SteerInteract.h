#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// The driver's seat of the car.
class SteerInteract : public Component {
    COMPONENT(SteerInteract, Component)
public:
    void CamChange(bool isDriving); // moves the camera to the car or back to the player
};

} // namespace game
