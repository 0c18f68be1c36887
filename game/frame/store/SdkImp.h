#pragma once

#include <memory>
#include <string>

#include "game/foundation/Names.h"

namespace game {

struct Achievement_t {
    enum class Achievement {
        ACH_WIN_ONE_GAME,
        ACH_WIN_100_GAMES,
        ACH_HEAVY_FIRE,
        ACH_TRAVEL_FAR_ACCUM,
        ACH_TRAVEL_FAR_SINGLE
    };
    Achievement m_eAchievementID;
    std::string m_strName, m_strDescription;
    bool m_bAchieved = false;
};

// What the game asks of the store that it was bought in. This one stands for no store.
class SdkImp {
public:
    virtual ~SdkImp() = default;

    virtual bool Init() { return true; }
    virtual void Update() {}
    virtual void UnInit() {}
    virtual void UnlockAchievement(const Achievement_t& /*achievement*/) {}
    virtual void UnlockAchievement(int /*id*/) {}
    virtual void UnlockAchievement(const std::string& /*apiName*/) {} // a row id of DRAchievements
    virtual bool HasAchievementUI() const { return false; }
    virtual void ShowSdkAchievementUI() {}
    virtual void SavePhotoToAlbum(const std::string& /*filePath*/) {}
    virtual void IncrementingAchievement(const std::string& /*achId*/, int /*step*/) {}

    // Values that the store keeps.
    virtual void SaveIntOnNativePlatform(const std::string& /*key*/, int) {}
    virtual void SaveStringOnNativePlatform(const std::string& /*key*/, const std::string&) {}
    virtual void SaveBoolOnNativePlatform(const std::string& /*key*/, bool) {}
    virtual void SaveFloatOnNativePlatform(const std::string& /*key*/, float) {}
    virtual int GetIntOnNativePlatform(const std::string& /*key*/, int defaultV) { return defaultV; }
    virtual std::string GetStringOnNativePlatform(const std::string& /*key*/, const std::string& defaultV) {
        return defaultV;
    }
    virtual bool GetBoolOnNativePlatform(const std::string& /*key*/, bool defaultV) { return defaultV; }
    virtual float GetFloatOnNativePlatform(const std::string& /*key*/, float defaultV) { return defaultV; }
    virtual void DeleteValueOnNativePlatform(const std::string& /*key*/) {}
};

struct SdkFactory {
    static constexpr int kTapTap = 4;

    static std::unique_ptr<SdkImp> CreateSdkImp(int sdkId); // an unknown id: no store
};

} // namespace game
