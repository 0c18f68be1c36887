/*
 * Leads from the first scene to the logos, or straight to the menu when IsDebug is set. OnStart
 * only hands over OnServicesStarted as a callback, and nothing is shown from here until that is
 * called.
 */
#include "game/frame/start/GameEntry.h"

#include "engine/type/Fields.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/start/LogoInitializer.h"
#include "game/levels/flow/LevelManager.h"

namespace game {

COMPONENT_FIELDS(GameEntry) { FIELD(logoInit, "logoInit"); }

void GameEntry::OnStart() { GameSystemManager::Instance().Init(Bind<&GameEntry::OnServicesStarted>(*this)); }

void GameEntry::OnServicesStarted() {
    if (Util::GlobalData().IsDebug)
        LevelManager::Instance().GoToMenuScene();
    else
        logoInit->Show();
}

} // namespace game
