#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

// Lifts the robot into the car and sets him down again.
class UpDownCarInteract : public InteractiveItem {
    COMPONENT(UpDownCarInteract, InteractiveItem)
public:
    enum class InteractType { UpCar, DowCar };

    InteractType interactType = InteractType::UpCar; // what the next use does

    void StartInteract(InteractiveType request, Sender sender) override;
    bool IsInteract(); // there is room to get in or out
};

} // namespace game
