#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/type/Asset.h"
#include "game/foundation/Names.h"

namespace game {

struct SceneInfo {
    RECORD(SceneInfo)
    int Id = 0;
    std::string Name;
};

// A room and the checkpoints in it.
struct SceneData {
    SceneInfo Info;
    std::vector<int> Ckps;
};

// "Configs/SceneConfig": the rooms of the game
class SceneConfig final : public Asset {
    ASSET(SceneConfig, Asset)
public:
    const std::map<int, SceneInfo>& GetAllSceneInfo();

private:
    std::map<int, SceneInfo> Scenes;
    std::vector<SceneInfo> ShowScenes;
};

} // namespace game
