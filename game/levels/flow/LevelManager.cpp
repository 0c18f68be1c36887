#include "game/levels/flow/LevelManager.h"

#include "engine/base/Log.h"
#include "engine/resource/Scenes.h"
#include "engine/type/Enum.h"
#include "game/frame/GlobalData.h"
#include "game/frame/settings/HardwareUtil.h"

ENUM_NAMES(game::Util::SceneId, 1, 3);

namespace game {

using Util::GlobalData;

void LevelManager::GoToMenuScene() {
    Util::HardwareUtil::SetHardware();
    MenuSceneLoaded = true;
    engine::Scenes::Load(NameOf(Util::SceneId::Menu));
    GlobalData().QuitingToMenu = false;
    GlobalData().HasInGame = false;
    GlobalData().IsEndGame = false;
}

void LevelManager::GoToEndScene() {
    engine::Scenes::Load(NameOf(Util::SceneId::End));
    GlobalData().IsEndGame = true;
    GlobalData().HasInGame = false;
}

void LevelManager::EnterLevel(bool) { NotBuilt("LevelManager::EnterLevel"); }
void LevelManager::LoadLevelByCheckpointId(int) { NotBuilt("LevelManager::LoadLevelByCheckpointId"); }
void LevelManager::QuitLevel(bool) { NotBuilt("LevelManager::QuitLevel"); }

} // namespace game
