#pragma once

#include "game/foundation/Names.h"

namespace game {

// What a camera sees: the sides at unit distance in front of it, left and bottom negative.
struct UnFrustum {
    float left, right, top, bottom;
    float near, far;
    bool ortho;
};

} // namespace game
