#pragma once

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace game {

// One link of a rope or a chain.
class ChainObject : public Component {
    COMPONENT(ChainObject, Component)
public:
    bool isInteraction() const; // a character can take hold of it
};

} // namespace game
