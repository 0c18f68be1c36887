#pragma once

#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace game {

// Loads the rooms around the player and places them against each other.
class SeamlessMapManager final : public Component {
    COMPONENT(SeamlessMapManager, Component)
public:
    static SeamlessMapManager& Instance(); // the one in a loaded scene, else a lasting one
    void Init();                           // reads the rooms' configurations
};

} // namespace game
