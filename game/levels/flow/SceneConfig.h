#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/type/Asset.h"
#include "game/ai/AIInfo.h"
#include "game/interactives/items/ItemInfo.h"

namespace game {

struct SceneInfo {
    RECORD(SceneInfo)
    int Id = 0;
    std::string Name;
    std::vector<AIInfo> AiInfos;
    std::vector<ItemInfo> Items;
};

// A room and the checkpoints in it.
struct SceneData {
    SceneInfo Info;
    std::vector<int> Ckps;
};

// "Configs/SceneConfig": what is spawned in the rooms. One without enemies and items needs no entry.
class SceneConfig final : public Asset {
    ASSET(SceneConfig, Asset)
public:
    const std::map<int, SceneInfo>& GetAllSceneInfo();

private:
    std::map<int, SceneInfo> Scenes;
    std::vector<SceneInfo> ShowScenes;
};

} // namespace game
