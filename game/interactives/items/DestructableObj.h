#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// What enemies and scripts can destroy, knowing only its id.
class DestructableObj : public Component {
    COMPONENT(DestructableObj, Component)
public:
    int Id = 0; // in the level's registry, from 1
};

} // namespace game
