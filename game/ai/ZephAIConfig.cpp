/*
 * Ties each tuning value of ZephAIConfig to the name that stands for it in the asset's fields. The
 * string is separate from the member, so a member can be renamed in C++ while its string stays as
 * it was.
 */
#include "game/ai/ZephAIConfig.h"

#include "engine/type/Fields.h"

namespace game {

ASSET_FIELDS(ZephAIConfig) {
    FIELD(walkSpeed, "walkSpeed");
    FIELD(runSpeed, "runSpeed");
    FIELD(moveToPlayerDistSqr, "moveToPlayerDistSqr");
    FIELD(moveExitTime, "moveExitTime");
    FIELD(xRangeSqrClose, "xRangeSqrClose");
    FIELD(yRangeSqrClose, "yRangeSqrClose");
    FIELD(checkTime, "checkTime");
    FIELD(xRangeSqrScan, "xRangeSqrScan");
    FIELD(yRangeSqrScan, "yRangeSqrScan");
    FIELD(xRangeSqrShoot, "xRangeSqrShoot");
    FIELD(yRangeSqrShoot, "yRangeSqrShoot");
    FIELD(weaponRange, "weaponRange");
    FIELD(weaponAngle, "weaponAngle");
    FIELD(detectLayer, "detectLayer");
    FIELD(obstacleLayer, "obstacleLayer");
    FIELD(normalExamTime, "normalExamTime");
    FIELD(alertExamTime, "alertExamTime");
    FIELD(WindAccelerate, "WindAccelerate");
}

} // namespace game
