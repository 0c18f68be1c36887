/*
 * Reads the list of rooms from the asset and serves it as a map by room number.
 */
#include "game/levels/flow/SceneConfig.h"

#include "engine/type/Fields.h"

namespace game {

RECORD_FIELDS(SceneInfo) {
    FIELD(Id, "Id");
    FIELD(Name, "Name");
    FIELD(AiInfos, "AiInfos");
    FIELD(Items, "Items");
}
ASSET_FIELDS(SceneConfig) { FIELD(ShowScenes, "ShowScenes"); }

const std::map<int, SceneInfo>& SceneConfig::GetAllSceneInfo() {
    // Built at the first request. Of two entries with one Id, emplace keeps the first.
    if (Scenes.empty())
        for (const SceneInfo& info : ShowScenes) Scenes.emplace(info.Id, info);
    return Scenes;
}

} // namespace game
