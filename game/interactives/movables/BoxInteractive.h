#pragma once

#include "game/interactives/core/InteractiveItem.h"

namespace game {

// The ordinary box: pushed, pulled, stood on and stacked.
class BoxInteractive : public InteractiveItem {
    COMPONENT(BoxInteractive, InteractiveItem)
public:
    void StartInteract(InteractiveType request, Sender sender) override;
};

} // namespace game
