/*
 * Keeps what each room spawns, as a stored list and as a map by room id. GetAllSceneInfo builds
 * the map from the list once, and RefreshShowMaps writes the map back, sorted by id.
 */
#include "game/frame/configs/SceneConfig.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace game {

RECORD_FIELDS(SceneInfo) {
    FIELD(Id, "Id");
    FIELD(Name, "Name");
    FIELD(AiInfos, "AiInfos");
    FIELD(PlayerPoints, "PlayerPoints");
    FIELD(Items, "Items");
}
ASSET_FIELDS(SceneConfig) { FIELD(ShowScenes, "ShowScenes"); }

// The keys of "ais" only decide the order of AiInfos and are not kept. Items stay as they were,
// since SetItemData replaces them separately.
void SceneInfo::SetData(int id, std::string name, const std::map<int, AIInfo>& ais,
                        std::vector<AIScenePointInfo> playerPoints) {
    Id = id;
    Name = std::move(name);
    AiInfos.clear();
    for (const auto& [key, ai] : ais) AiInfos.push_back(ai);
    PlayerPoints = std::move(playerPoints);
}

void SceneInfo::SetItemData(std::vector<ItemInfo> items) { Items = std::move(items); }

const std::map<int, SceneInfo>& SceneConfig::GetAllSceneInfo() {
    // An empty map counts as not yet built, so an empty list is simply walked again.
    if (!Scenes.empty()) return Scenes;
    for (const SceneInfo& info : ShowScenes)
        if (!Scenes.emplace(info.Id, info).second)
            Log::Error(Path() + " lists room " + std::to_string(info.Id) + " twice");
    return Scenes;
}

void SceneConfig::RefreshShowMaps() {
    ShowScenes.clear();
    for (const auto& [id, info] : Scenes) ShowScenes.push_back(info);
}

} // namespace game
