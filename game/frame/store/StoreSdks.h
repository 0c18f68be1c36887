#pragma once

#include "game/frame/store/SdkImp.h"
#include "game/frame/store/StoreClient.h"

// One class a store.
namespace game {

class SteamSdkImp final : public SdkImp {};

class TapTapSdkImp final : public SdkImp {};

class GoogleSdkImp final : public SdkImp {
public:
    using SdkImp::UnlockAchievement;
    bool Init() override; // does not wait for the sign-in
    void UnlockAchievement(const std::string& apiName) override;
    void IncrementingAchievement(const std::string& achId, int step) override;
    bool HasAchievementUI() const override { return true; }
    void ShowSdkAchievementUI() override;

private:
    std::unique_ptr<StoreClient> m_Client = StoreClient::Make();
};

// The game quits when this store's own program does.
class WegameSdkImp final : public SdkImp {
public:
    bool Init() override;
    void Update() override;
    void UnInit() override;

private:
    void OnRailEvent(int result, StoreClient::SystemState state);

    std::unique_ptr<StoreClient> callBackHelper = StoreClient::Make();
    bool _isInited = false;
};

} // namespace game
