/*
 * Chooses the store service for a configured id, and runs the Google Play and WeGame services over
 * a StoreClient. For Google Play, an achievement's row id is first turned into the store's own id,
 * then the request goes out. For WeGame, news comes in: Update has the client deliver its events,
 * and OnRailEvent may end the game.
 */
#include "game/frame/store/StoreSdks.h"

#include "engine/base/Application.h"
#include "engine/base/Log.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/tables/DataTables.h"

namespace game {

std::unique_ptr<SdkImp> SdkFactory::CreateSdkImp(int sdkId) {
    switch (sdkId) {
        case 1:
            return std::make_unique<WegameSdkImp>();
        case 2:
            return std::make_unique<SteamSdkImp>();
        case kTapTap:
            return std::make_unique<TapTapSdkImp>();
        case 5:
            return std::make_unique<GoogleSdkImp>();
        default:
            // Id 0, which SdkManager uses when it has no configuration, ends here.
            return std::make_unique<SdkImp>();
    }
}

// Google Play

bool GoogleSdkImp::Init() {
    debug::log("Google Play SDK Init!");
    m_Client->SignIn([](bool success) {
        debug::log(success ? "Google Play Games login success!" : "Google Play Games login fail!");
    });
    // True even if the sign-in fails, since its result is only logged; SdkManager therefore passes
    // requests on in both cases.
    return true;
}

// Empty, after a report, when the table lacks the achievement.
static std::string GoogleIdOf(const std::string& achievement) {
    const std::string id = CSV::DRAchievements::getline(achievement)->GoogleId;
    // "-1" marks an achievement that has no id in this store.
    if (id != "-1") return id;
    Log::Once(LogKind::Warning, "DRAchievements has no GoogleId for " + achievement);
    return {};
}

void GoogleSdkImp::UnlockAchievement(const std::string& apiName) {
    const std::string id = GoogleIdOf(apiName);
    if (id.empty()) return;
    m_Client->ReportProgress(id, 100, [id](bool success) { debug::log("Unlock Achievement", id, success); });
}

void GoogleSdkImp::IncrementingAchievement(const std::string& achId, int step) {
    const std::string id = GoogleIdOf(achId);
    if (id.empty()) return;
    m_Client->Increment(id, step, [id, step](bool) { debug::log("Incrementing Achievement", id, step); });
}

void GoogleSdkImp::ShowSdkAchievementUI() { m_Client->ShowAchievements(); }

// WeGame

bool WegameSdkImp::Init() {
    _isInited = callBackHelper->Start();
    // The handler keeps a pointer to this object, which owns the client that holds the handler. It
    // is registered even after a failed start, but Update then delivers nothing.
    callBackHelper->OnSystemState(
        [this](int result, StoreClient::SystemState state) { OnRailEvent(result, state); });
    return _isInited;
}

void WegameSdkImp::Update() {
    if (_isInited) callBackHelper->DeliverEvents();
}

void WegameSdkImp::UnInit() {
    // A second call, or one after a failed Init, does nothing.
    if (!_isInited) return;
    callBackHelper->Finish();
    _isInited = false;
}

void WegameSdkImp::OnRailEvent(int result, StoreClient::SystemState state) {
    debug::log("RailEvent", result, int(state));
    const bool ends =
        state == StoreClient::SystemState::Offline || state == StoreClient::SystemState::Exiting;
    // Result 0 with Exiting quits the game; result 0 with Online, or result 1 with Exiting, does
    // not.
    if (result == 0 && ends) Application::Quit();
}

} // namespace game
