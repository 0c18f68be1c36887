/*
 * Sorts lights into layers by the names of their objects and keeps the result as numbered light
 * sets. LightConfig holds the sets twice: as the stored list and as a map by id. The first request
 * fills the map from the list; RefreshShowLights goes the other way, so a change in the map
 * reaches the list only through it.
 */
#include "game/frame/configs/LightConfig.h"

#include "engine/base/Log.h"
#include "engine/picture/lights/Light2D.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::Util::BaseLightType, 0, 9);
ENUM_NAMES(game::Util::ChapLight, 101, 703);

namespace game {

using Util::BaseLightType;

RECORD_FIELDS(LightData) {
    FIELD(Val, "Val");
    FIELD(Col, "Col");
    FIELD(Name, "Name");
}
RECORD_FIELDS(LightLayer) {
    FIELD(LightType, "LightType");
    FIELD(Lights, "Lights");
    FIELD(Abbr, "Abbr");
}
RECORD_FIELDS(LightInfo) {
    FIELD(Id, "Id");
    FIELD(Layers, "Layers");
}
ASSET_FIELDS(LightConfig) { FIELD(AllLightData, "AllLightData"); }

constexpr int kLightLayerCount = int(BaseLightType::Max);

// "Global" gives "Glo" and "SceneObj" gives "Sce". Two layers with the same three letters would
// both match, and LayerOfLight would return the earlier.
static std::string KeyOf(BaseLightType type) { return NameOf(type).substr(0, 3); }

std::optional<BaseLightType> LayerOfLight(const Light2D& light) {
    for (int i = 0; i < kLightLayerCount; ++i)
        if (light.Object().Name().starts_with(KeyOf(BaseLightType(i)))) return BaseLightType(i);
    return {};
}

LightData::LightData(const Light2D& light)
    : Val(light.Intensity()), Col(light.GetColour()), Name(light.Object().Name()) {}

LightLayer::LightLayer(BaseLightType type) : LightType(type), Abbr(KeyOf(type)) {}

// The empty layers are made first, one for each type in order, so that a type's number is its
// index in Layers. Lights without a layer are left out.
LightInfo::LightInfo(int id, const std::vector<Ref<Light2D>>& lights) : Id(id) {
    for (int i = 0; i < kLightLayerCount; ++i) Layers.emplace_back(BaseLightType(i));
    for (const Ref<Light2D>& light : lights)
        if (const auto layer = LayerOfLight(*light)) Layers[size_t(*layer)].Lights.emplace_back(*light);
}

const std::map<int, LightInfo>& LightConfig::GetAllLightInfo() {
    if (!LightCfg.empty()) return LightCfg;
    for (const LightInfo& info : AllLightData)
        if (!LightCfg.emplace(info.Id, info).second)
            Log::Error("there are two light sets " + std::to_string(info.Id) + "; the first one counts");
    return LightCfg;
}

// The list is rebuilt from the map alone, in order of id. GetAllLightInfo has to fill the map
// first, or the list ends up empty.
void LightConfig::RefreshShowLights() {
    AllLightData.clear();
    for (const auto& [id, info] : LightCfg) AllLightData.push_back(info);
}

} // namespace game
