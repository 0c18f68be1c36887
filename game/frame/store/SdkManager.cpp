/*
 * Passes the game's requests to the one store service in use, and decides from saved flags whether
 * two of the achievements are due. Init must come first: it makes the service, and IsInited then
 * opens the way to it until UnInit closes it again. AchievementUtil keeps its flags in SaveMgr and
 * unlocks through SdkManager.
 */
#include "game/frame/store/SdkManager.h"

#include "game/foundation/debugging/debug.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/saves/SaveMgr.h"

namespace game {

void SdkManager::Init() {
    const Ref<Util::GlobalConfig> config = GameSystemManager::Instance().globalConfig();
    // Without a configuration the id is 0, for which the factory makes the SdkImp that does
    // nothing.
    sdkId = config ? config->VER_CONFIG.SdkId : 0;
    Sdk = SdkFactory::CreateSdkImp(sdkId);
    IsInited = Sdk->Init();
}

void SdkManager::Update() {
    // Before Init there is no Sdk object, and this check keeps the call off the null pointer.
    if (IsInited) Sdk->Update();
}

void SdkManager::UnInit() {
    if (!IsInited) return;
    Sdk->UnInit();
    IsInited = false;
}

// Depends on the id alone, not on whether the service runs. Before Init the id is 0 and the answer
// is false.
bool SdkManager::HasLogin() const { return sdkId == SdkFactory::kTapTap; }

void SdkManager::UnlockAchievement(const Achievement_t& achievement) {
    if (IsInited) Sdk->UnlockAchievement(achievement);
}

void SdkManager::UnlockAchievement(int achievementId) {
    // 1006 goes on as "1006", because GoogleSdkImp overrides the overload for text; the one for
    // numbers does nothing in SdkImp.
    if (IsInited) Sdk->UnlockAchievement(std::to_string(achievementId));
}

void SdkManager::IncrementingAchievement(int achievementId) {
    if (IsInited) Sdk->IncrementingAchievement(std::to_string(achievementId), 1);
}

void SdkManager::ShowSdkAchievementUI() {
    if (!IsInited) return;
    debug::log("打开成就界面");
    Sdk->ShowSdkAchievementUI();
}

using Util::SaveMgr;

static constexpr int kRoriVed = 1005, kJumpOnSand = 1006;

void AchievementUtil::UnlockJumpOnSandAchievement() {
    SaveMgr& saves = SaveMgr::Instance();
    if (saves.GetData(SaveMgr::SaveKey::JumpOnSand, false, Util::DataDefine::SavePath_InGame)) return;
    saves.SaveBool(SaveMgr::SaveKey::JumpOnSand, true);
    SdkManager::Instance().UnlockAchievement(kJumpOnSand);
}

void AchievementUtil::UnlockRoriVedAchievement() {
    // A flag that was never saved reads as false, which counts as no failure.
    if (!SaveMgr::Instance().GetData(SaveMgr::SaveKey::RoriVedFailFlag, false,
                                     Util::DataDefine::SavePath_InGame))
        SdkManager::Instance().UnlockAchievement(kRoriVed);
}

void AchievementUtil::SetRoriVedAchievementFail() {
    debug::log("[Achievement]Rori Ved Acievement Fail");
    SaveMgr::Instance().SaveBool(SaveMgr::SaveKey::RoriVedFailFlag, true);
}

void AchievementUtil::ResetRoriVedAchievementFlag() {
    debug::log("[Achievement]Reset Rori Ved Achievement Fail Flag");
    SaveMgr::Instance().SaveBool(SaveMgr::SaveKey::RoriVedFailFlag, false);
}

} // namespace game
