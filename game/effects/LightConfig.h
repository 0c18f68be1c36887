#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

namespace Util {
// The layers of the lights, in the order in which everything goes through them. A light belongs to the one
// whose first three letters its object's name begins with.
enum class BaseLightType { Global, Far, Middle, Close, Interact, Player, SceneObj, Walk, Front, Max };
} // namespace Util

struct LightData {
    RECORD(LightData)
    float Val = 0; // intensity
    Colour Col;
    std::string Name;
};

struct LightLayer {
    RECORD(LightLayer)
    Util::BaseLightType LightType = Util::BaseLightType::Global;
    std::vector<LightData> Lights;
    std::string Abbr;
};

struct LightInfo {
    RECORD(LightInfo)
    int Id = 0;
    std::vector<LightLayer> Layers;
};

// "Configs/LightConfig": the light sets of the chapters and rooms
class LightConfig final : public Asset {
    ASSET(LightConfig, Asset)
public:
    const std::map<int, LightInfo>& GetAllLightInfo();

private:
    std::map<int, LightInfo> Lights;
    std::vector<LightInfo> AllLightData;
};

} // namespace game
