/*
 * Ties the list of environment records, and the fields inside each, to their names.
 */
#include "game/frame/configs/EnvironmentConfigGroup.h"

#include "engine/type/Fields.h"

namespace game {

RECORD_FIELDS(EnvironmentConfig) {
    FIELD(timeId, "timeId");
    FIELD(planetLocalPos, "planetLocalPos");
}
ASSET_FIELDS(EnvironmentConfigGroup) { FIELD(configs, "configs"); }

} // namespace game
