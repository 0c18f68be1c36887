/*
 * Loads the credits whenever it is enabled, then waits for MSG_LEAVE_END_SCENE to choose the way
 * out. With all inhibition machines on, the game goes on at one last checkpoint; otherwise it
 * returns to the menu.
 */
#include "game/levels/flow/EndSceneController.h"

#include "engine/message/Messages.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/Milestones.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/store/SdkManager.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/lights/InhibitionMachineUtil.h"
#include "game/ui/credits/CreditsUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

COMPONENT_FIELDS(EndSceneController) {}

void EndSceneController::OnCreated() {
    Messages::Add("MSG_LEAVE_END_SCENE", Bind<&EndSceneController::Leave>(*this));
}

void EndSceneController::OnEnabled() {
    debug::log("init");
    UIManager::Instance().LoadUI<CreditsUI>();
    AchievementUtil::UnlockRoriVedAchievement();
}

void EndSceneController::Leave() {
    if (InhibitionMachineUtil::IsAllMachineOn()) {
        debug::log("所有的抑制器已打开，跳转最后场景");
        return LevelManager::Instance().LoadLevelByCheckpointId(Milestone::kHuman);
    }
    // Only the way to the menu clears windows and sounds here, since LoadLevel does both itself.
    UIManager::Instance().ClearAllInterfaces();
    Util::AudioTool::Instance().StopAll();
    LevelManager::Instance().GoToMenuScene();
}

} // namespace game
