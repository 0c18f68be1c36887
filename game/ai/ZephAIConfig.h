#pragma once

#include "engine/base/Layers.h"
#include "engine/base/Vector.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

// What all enemies of a kind share. Ranges are squared, and one for each axis; times are seconds.
class ZephAIConfig final : public Asset {
    ASSET(ZephAIConfig, Asset)
public:
    float walkSpeed = 0, runSpeed = 0; // it runs while it is alerted or has spotted him
    Vector2 moveToPlayerDistSqr;       // where a chase ends
    float moveExitTime = 0;            // the pause after a move

    float xRangeSqrClose = 0, yRangeSqrClose = 0;
    float checkTime = 0; // that he has to be close
    float xRangeSqrScan = 0, yRangeSqrScan = 0;
    float xRangeSqrShoot = 0, yRangeSqrShoot = 0;

    // Its cone of vision: reach, degrees, what it finds and what hides that.
    float weaponRange = 0, weaponAngle = 0;
    LayerMask detectLayer, obstacleLayer;
    float normalExamTime = 2, alertExamTime = 0; // for which it examines what it sees

    float WindAccelerate = 0.6f; // while it hovers
};

} // namespace game
