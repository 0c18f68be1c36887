#pragma once

#include "engine/object/Ref.h"
#include "game/foundation/Names.h"

namespace engine {
class Transform;
}

namespace game {

// Tells what lights up while a skill aims at it.
class IHighlight {
public:
    virtual ~IHighlight() = default;
    virtual Ref<Transform> GetHighlightObj() = 0; // may be empty
};

} // namespace game
