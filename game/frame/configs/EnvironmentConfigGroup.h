/*
 * Declares an asset that is a plain list of records, each with a planet's local position; it holds
 * data only and has no logic.
 */
#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

struct EnvironmentConfig {
    RECORD(EnvironmentConfig)
    int timeId = 0; // nothing reads it
    Vector3 planetLocalPos;
};

// "Configs/Environment/EvironmentConfigGroup"
class EnvironmentConfigGroup final : public Asset {
    ASSET(EnvironmentConfigGroup, Asset)
public:
    std::vector<EnvironmentConfig> configs;
};

} // namespace game
