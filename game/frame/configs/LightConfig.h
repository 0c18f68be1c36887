#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Colour.h"
#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace engine {
class Light2D;
}

namespace game {

namespace Util {
// The layers of the lights, in the order in which everything goes through them.
enum class BaseLightType { Global, Far, Middle, Close, Interact, Player, SceneObj, Walk, Front, Max };

// The ids of the light sets
enum class ChapLight {
    Warehouse_101 = 101,
    Warehouse_102 = 102,
    Surface_201 = 201,
    Factory_301 = 301,
    Factory_302 = 302,
    Mine_401 = 401,
    Mine_402 = 402,
    Escape_501 = 501,
    Garden_601 = 601,
    Base_701 = 701,
    Base_702 = 702,
    Base_703 = 703,
};
} // namespace Util

// A light belongs to the layer whose first three letters its object's name begins with, or to none.
std::optional<Util::BaseLightType> LayerOfLight(const Light2D& light);

struct LightData {
    RECORD(LightData)
    LightData() = default;
    explicit LightData(const Light2D& light);
    explicit LightData(float intensity, Colour colour = Colour::White) // rooms set a value, always in white
        : Val(intensity), Col(colour) {}

    float Val = 0; // intensity
    Colour Col;
    std::string Name; // of the light's object, for who reads the file
};

// For each layer, one entry a light, in the order of the rig.
using LightSet = std::map<Util::BaseLightType, std::vector<LightData>>;
// For some layers, one value for all their lights.
using RoomLights = std::map<Util::BaseLightType, LightData>;

struct LightLayer {
    RECORD(LightLayer)
    LightLayer() = default;
    explicit LightLayer(Util::BaseLightType type);

    Util::BaseLightType LightType = Util::BaseLightType::Global;
    std::vector<LightData> Lights;
    std::string Abbr;
};

struct LightInfo {
    RECORD(LightInfo)
    LightInfo() = default;
    LightInfo(int id, const std::vector<Ref<Light2D>>& lights); // as they shine now

    int Id = 0;
    std::vector<LightLayer> Layers;
};

// "Configs/LightConfig": the light sets of the chapters and rooms
class LightConfig final : public Asset {
    ASSET(LightConfig, Asset)
public:
    std::vector<LightInfo> AllLightData; // as stored
    std::map<int, LightInfo> LightCfg;   // by id, made at the first request

    const std::map<int, LightInfo>& GetAllLightInfo(); // a second set of one id is reported and left out
    void RefreshShowLights();                          // back into the stored form
};

} // namespace game
