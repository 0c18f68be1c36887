#pragma once

#include <string>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Opens a window when a button calls it.
class OpenWindow final : public Component {
    COMPONENT(OpenWindow, Component)
public:
    void Open();

private:
    std::string Window;                 // its class
    std::string PadWindow, TouchWindow; // in its place for who plays with those; may be empty
};

} // namespace game
