#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/type/Asset.h"
#include "game/frame/configs/AIInfo.h"
#include "game/frame/configs/ItemInfo.h"

namespace game {

struct SceneInfo {
    RECORD(SceneInfo)
    SceneInfo() = default;
    SceneInfo(int id, std::string name) : Id(id), Name(std::move(name)) {}

    void SetData(int id, std::string name, const std::map<int, AIInfo>& ais,
                 std::vector<AIScenePointInfo> playerPoints);
    void SetItemData(std::vector<ItemInfo> items);

    int Id = 0;
    std::string Name;
    std::vector<AIInfo> AiInfos;
    std::vector<AIScenePointInfo> PlayerPoints;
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
    const std::map<int, SceneInfo>& GetAllSceneInfo(); // a second room of one id is reported and left out
    void RefreshShowMaps();                            // back into the stored form

private:
    std::map<int, SceneInfo> Scenes;
    std::vector<SceneInfo> ShowScenes;
};

} // namespace game
