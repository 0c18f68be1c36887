#include "game/levels/flow/MenuSceneController.h"

#include "engine/message/Messages.h"
#include "engine/resource/Scenes.h"
#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/ui/start/EnterUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::SaveMgr;

COMPONENT_FIELDS(MenuSceneController) {}

constexpr const char* kBackdrop = "Menu_Chapter";

void MenuSceneController::OnCreated() {
    const int room = SaveMgr::Instance().GetInt(SaveMgr::SaveKey::Scene);
    _loadedSceneId = room == 0 ? "1" : std::to_string(room).substr(0, 1);
    engine::Scenes::LoadAdditive(kBackdrop + _loadedSceneId);
    Messages::Add("MSG_START_ENTER_LEVEL", Bind<&MenuSceneController::UnloadBackdrop>(*this));
    Messages::Add("MSG_GET_MENU_CTRL", Bind<&MenuSceneController::GetObject>(*this));
}

void MenuSceneController::OnStart() {
    const auto openTitle = [] { UIManager::Instance().LoadUI<EnterUI>(); };
    if (GameSystemManager::Instance().IsInited())
        openTitle();
    else
        GameSystemManager::Instance().Init(openTitle);
}

void MenuSceneController::UnloadBackdrop() { engine::Scenes::Unload(kBackdrop + _loadedSceneId); }

} // namespace game
