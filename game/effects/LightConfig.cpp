/*
 * Names the fields of the light sets for loading and gives access to the sets by Id.
 */
#include "game/effects/LightConfig.h"

#include "engine/type/Fields.h"

ENUM_NAMES(game::Util::BaseLightType, 0, 9);

namespace game {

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

// The map is filled at the first call and then kept. Of two sets with one Id, emplace keeps the
// first.
const std::map<int, LightInfo>& LightConfig::GetAllLightInfo() {
    if (Lights.empty())
        for (const LightInfo& info : AllLightData) Lights.emplace(info.Id, info);
    return Lights;
}

} // namespace game
