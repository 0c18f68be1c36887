#pragma once

#include "game/foundation/Names.h"

namespace game {

// What returns to its state at the last checkpoint when the hero is revived there.
class IResetable {
public:
    virtual ~IResetable() = default;
    virtual void ResetState() = 0;
};

} // namespace game
