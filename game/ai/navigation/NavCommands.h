#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "game/foundation/Names.h"

// What areas leave with a brain, for a chase that cannot go on on foot.
namespace game {

struct FlyCommand {
    Vector3 target;
    float speed = 0, distSqr = 0;
    float startDelay = 0; // s
};

struct JumpCommand {
    float duration = 0;          // s; the jump takes half of it
    std::vector<Vector3> points; // four: see JumpCurve
    float delay = 0;             // s
};

} // namespace game
