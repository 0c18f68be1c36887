/*
 * Loads the backdrop scene that fits the saved progress, then opens the title once the game's
 * services are ready. The backdrop stays until "MSG_START_ENTER_LEVEL" tells that a level is being
 * entered.
 */
#include "game/levels/flow/MenuSceneController.h"

#include <algorithm>

#include "engine/message/Messages.h"
#include "engine/resource/SceneLoader.h"
#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/ui/start/EnterUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::SaveMgr;

COMPONENT_FIELDS(MenuSceneController) {}

constexpr const char* kBackdrop = "Menu_Chapter";

// The digit of the chapter that this room belongs to, or of the last one before it that has a backdrop.
static std::string BackdropChapter(int room) {
    const std::vector<std::string> scenes = SceneLoader::Names();
    // Room 30010 gives '3'. If there is no "Menu_Chapter3", the loop steps down to '2', and it
    // stops at '1' without looking for that scene. With no room saved, it is '1' from the start.
    char chapter = room > 0 ? std::to_string(room).front() : '1';
    while (chapter > '1' && std::ranges::count(scenes, kBackdrop + std::string(1, chapter)) == 0) --chapter;
    return {chapter};
}

void MenuSceneController::OnCreated() {
    // Kept, because UnloadBackdrop must name the same scene even if the saved room has changed by
    // then.
    _loadedSceneId = BackdropChapter(SaveMgr::Instance().GetInt(SaveMgr::SaveKey::Scene));
    SceneLoader::LoadAdditive(kBackdrop + _loadedSceneId);
    Messages::Add("MSG_START_ENTER_LEVEL", Bind<&MenuSceneController::UnloadBackdrop>(*this));
    Messages::Add("MSG_GET_MENU_CTRL", Bind<&MenuSceneController::GetObject>(*this));
}

void MenuSceneController::OnStart() {
    const auto openTitle = [] { UIManager::Instance().LoadUI<EnterUI>(); };
    // On a later visit to the menu the services are already running, and the title opens at once.
    if (GameSystemManager::Instance().IsInited())
        openTitle();
    else
        GameSystemManager::Instance().Init(openTitle);
}

void MenuSceneController::UnloadBackdrop() { SceneLoader::Unload(kBackdrop + _loadedSceneId); }

} // namespace game
