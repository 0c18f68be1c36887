#pragma once

#include <string>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// Names an object's surface for the makers of its sounds; the game does not ask for it.
class SoundMaterial final : public Component {
    COMPONENT(SoundMaterial, Component)
    std::string material;
};

} // namespace game
