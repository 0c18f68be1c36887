#pragma once

#include "game/foundation/Singleton.h"
#include "game/frame/store/SdkImp.h"

namespace game {

// The store service that the configuration names. What is asked while it does not run is dropped.
class SdkManager : public Singleton<SdkManager> {
public:
    bool IsInited = false;

    void Init();
    void Update(); // in each frame
    void UnInit();
    bool HasLogin() const; // this store decides who may play, and when

    void UnlockAchievement(const Achievement_t& achievement);
    void UnlockAchievement(int achievementId); // a row id of DRAchievements
    void IncrementingAchievement(int achievementId);
    bool HasAchievementUI() const { return IsInited && Sdk->HasAchievementUI(); }
    void ShowSdkAchievementUI();

private:
    std::unique_ptr<SdkImp> Sdk;
    int sdkId = 0;
};

// Achievements that depend on what was saved.
struct AchievementUtil {
    static void UnlockJumpOnSandAchievement(); // once in a play-through
    static void UnlockRoriVedAchievement();    // unless the robot died
    static void SetRoriVedAchievementFail();
    static void ResetRoriVedAchievementFlag();
};

} // namespace game
