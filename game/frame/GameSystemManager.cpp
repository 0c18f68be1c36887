/*
 * Starts the game's systems, drives some of them in each frame, and pauses and resumes play. Init
 * checks the content, brings the systems up in a fixed order and fills the lists of scenes,
 * checkpoints and lights from tables and configurations; its callback runs once input and windows
 * are ready. OnFrame does nothing until Init has succeeded, then passes the pause button to
 * TogglePause. PauseGame is where time, timers, sound, windows and the player's lock change
 * together. IsPause and tp carry the state between calls: whether play is paused, and whether the
 * input lock is the pause's own.
 */
#include "game/frame/GameSystemManager.h"

#include <algorithm>

#include "engine/base/Application.h"
#include "engine/base/Layers.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/type/Fields.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/Milestones.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/HardwareUtil.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/start/StartUpError.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/frame/tables/DataTablesManager.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"
#include "game/vehicles/VehiclesController.h"

namespace game {

using InputModule::InputBtnType;
using InputModule::InputMgr;
using Util::AudioTool;
using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;
using Util::UiAudioType;

COMPONENT_FIELDS(GameSystemManager) {}

// Looks for an existing manager before it creates one, and does so again whenever the kept
// reference is empty. It is the root object that is kept across scenes, with everything below it.
GameSystemManager& GameSystemManager::Instance() {
    static Ref<GameSystemManager> instance;
    if (instance) return *instance;
    instance = SceneObject::FindFirst<GameSystemManager>(true);
    if (!instance) instance = SceneObject::Create("_GameManger_").Add<GameSystemManager>();
    KeepAcrossScenes(instance->GetTransform().Root().Object());
    return *instance;
}

// Configurations

template <class T>
static Ref<T> LoadOnce(Ref<T>& kept, const char* path) {
    // A failed load leaves the reference empty, so the next call tries again.
    if (!kept) kept = Resources::Load<T>(path);
    return kept;
}

Ref<Util::GlobalConfig> GameSystemManager::globalConfig() {
    return LoadOnce(m_globalConfig, "Configs/GlobalConfig");
}
Ref<SceneConfig> GameSystemManager::sceneConfig() { return LoadOnce(m_sceneConfig, "Configs/SceneConfig"); }
Ref<LightConfig> GameSystemManager::lightConfig() { return LoadOnce(m_lightConfig, "Configs/LightConfig"); }
Ref<EnvironmentConfigGroup> GameSystemManager::EnvironmentConfigs() {
    return LoadOnce(_environmentConfigs, "Configs/Environment/EvironmentConfigGroup");
}

// Collects everything that is missing before it reports, so one message names it all. It also
// loads the four configurations, which is why InitScenes and InitLights can use theirs without a
// test.
bool GameSystemManager::CheckContent() {
    std::string missing;
    if (!globalConfig()) missing += " Configs/GlobalConfig";
    if (!sceneConfig()) missing += " Configs/SceneConfig";
    if (!lightConfig()) missing += " Configs/LightConfig";
    if (!EnvironmentConfigs()) missing += " Configs/Environment/EvironmentConfigGroup";
    if (Layers::Name(0).empty()) missing += " Configs/Layers";
    for (const std::string path :
         {"UI/Template/BeginUI", "rooms/Menu", "UI/Template/EnterUI"}) // to the title
        if (!Resources::Load<Template>(path)) missing += " " + path;
    if (!missing.empty()) ReportStartUpError("missing or damaged:" + missing);
    return missing.empty();
}

// Starting

void GameSystemManager::Init(Callback<void()> callback) {
    // A second call after a successful start does nothing, and its callback is dropped.
    if (_isInited || !CheckContent()) return;
    // Must be stored before InitInputManager, whose chain of callbacks takes it from here.
    _initCallback = std::move(callback);
    try {
        SdkManager::Instance().Init();
        ResourceManager::Instance().Init();
        DataTablesManager::Init();
        SeamlessMapManager::Instance().Init();
        InitInputManager();
        // Needs the tables to be up, as the lists of scenes and checkpoints are read from them.
        InitGlobalData();
        DocumentMgr::Instance().Init();
    } catch (const Error& error) {
        // Leaves _isInited false, so OnFrame stays idle after a failed start.
        return ReportStartUpError(error.what());
    }
    // A tp left over from the last level would make HoldPlayer take someone else's lock for its
    // own.
    Messages::Add("MSG_ENT_ERLEVEL", Callback<void()>(*this, [this] { tp = nullptr; })); // Timer drops it
    Clock::SetTimeScale(GlobalData().TimeScale);
    _isInited = true;
}

// Input, then windows, each some frames later.
void GameSystemManager::InitInputManager() {
    InputMgr::Instance().Init([this] {
        UIManager::Instance().Init([this] {
            // The member is emptied before the call, so the callback runs once, and may itself set
            // a new one.
            if (const Callback<void()> callback = std::exchange(_initCallback, {})) callback();
        });
    });
}

void GameSystemManager::InitGlobalData() {
    InitLanguage();
    InitScenes();
    InitLights();
    SaveMgr& saves = SaveMgr::Instance();
    AudioTool& audio = AudioTool::Instance();
    audio.ResumeGlobalVolume();
    Util::ExtendTool::SetBrightness(
        saves.GetData(SaveMgr::SaveKey::Brightness, 1.0f, DataDefine::SavePath_Setting));
    // With nothing saved the volumes are full, and so is the brightness above.
    audio.SetGlobalVolume(saves.GetData(SettingBtnType::Audio, 1.0f, DataDefine::SavePath_Setting));
    audio.SetMusicVolume(saves.GetData(SettingBtnType::Music, 1.0f, DataDefine::SavePath_Setting));
    GlobalData().IsDpadOn = saves.GetData(SettingBtnType::Dpad, true, DataDefine::SavePath_Setting);
    GlobalData().IsPad = Util::HardwareUtil::IsPad();
    if (GlobalData().IsDebug)
        saves.SaveData(SaveMgr::SaveKey::CheckPointMax, Milestone::kLastChapter,
                       DataDefine::SavePath_MaxProgress);
}

// The device's language when the game speaks it, else English. Its code, "fr" or "fr-CH", names the
// language's folder, but for Chinese.
static LanguageType DeviceLanguage(const std::map<LanguageType, Util::LanData>& spoken) {
    const std::vector<std::string> languages = Application::Languages();
    const std::string wanted = languages.empty() ? "" : languages.front();
    const bool isTraditional = wanted == "zh-TW" || wanted == "zh-HK" || wanted == "zh-MO";
    // Without a dash the whole code is kept: "fr" stays "fr", and "fr-CH" is cut to it.
    std::string folder = wanted.substr(0, wanted.find('-'));
    if (folder == "zh") folder = isTraditional ? "tc" : "cn";
    for (const auto& [language, data] : spoken)
        if (data.Folder == folder) return language;
    return LanguageType::English;
}

void GameSystemManager::InitLanguage() {
    SupportedLanguages = AllOf<LanguageType>();
    SaveMgr& saves = SaveMgr::Instance();
    // The default of 1000 is meant to match no language, so that nothing saved and a language no
    // longer supported take the same way below.
    const int saved = saves.GetData(SettingBtnType::Language, 1000, DataDefine::SavePath_Setting);
    const bool isKnown =
        std::ranges::find(SupportedLanguages, LanguageType(saved)) != SupportedLanguages.end();
    if (isKnown) return GlobalData().SetShowLanguage(LanguageType(saved));
    GlobalData().SetShowLanguage(DeviceLanguage(GetAllLanInfo()));
    // Saved at once, so later starts keep this language even if the device's changes.
    saves.SaveData(SettingBtnType::Language, int(GlobalData().ShowLanguage()), DataDefine::SavePath_Setting);
}

// Three passes whose order matters: rooms from the table, then the configuration, then
// checkpoints. An entry from the configuration replaces the whole room with an empty list of
// checkpoints, so checkpoints added earlier would be lost.
void GameSystemManager::InitScenes() {
    const CSVReader& rooms = CSV::DRScene::Instance();
    for (int row = 0; row < rooms.num(); ++row) {
        SceneInfo& info = AllScene[rooms.getInt(row, "Id")].Info;
        info.Id = rooms.getInt(row, "Id");
        info.Name = rooms.get(row, "AssetName");
    }
    for (const auto& [id, info] : sceneConfig()->GetAllSceneInfo()) AllScene[id] = {info, {}};
    const CSVReader& checkPoints = CSV::DRCheckPoint::Instance();
    for (int row = 0; row < checkPoints.num(); ++row) {
        const int id = checkPoints.getInt(row, "CheckPointId");
        // A checkpoint's id is its room's id with one more digit: 100101 / 10 = 10010.
        const auto scene = AllScene.find(id / 10);
        if (scene != AllScene.end())
            scene->second.Ckps.push_back(id);
        else
            Log::Warning("DRCheckPoint: DRScene has no room for checkpoint " + std::to_string(id));
    }
}

void GameSystemManager::InitLights() {
    for (const auto& [id, info] : lightConfig()->GetAllLightInfo())
        for (const LightLayer& layer : info.Layers) {
            std::vector<LightData>& lights = AllLight[id][layer.LightType];
            // Appends, so that layers of the same type under one id join into one list instead of
            // the last one winning.
            lights.insert(lights.end(), layer.Lights.begin(), layer.Lights.end());
        }
}

void GameSystemManager::SetHardware() { Util::HardwareUtil::SetHardware(); }

void GameSystemManager::OnDestroyed() {
    // Undoes the start only if it was completed, and leaves the SDK alone when the whole
    // application is quitting.
    if (_isInited && !Application::IsQuitting()) SdkManager::Instance().UnInit();
}

// In each frame

void GameSystemManager::OnFrame() {
    // Nothing below may run before the systems are up.
    if (!_isInited) return;
    SdkManager::Instance().Update();
    ResourceManager::Instance().Update();
    InputMgr& input = InputMgr::Instance();
    // Input becomes ready some frames after Init; the SDK and the resources are updated in the
    // meantime.
    if (!input.init) return;
    input.Update();
    // A pause that began as he died can still be ended.
    if (input.GetButtonDown(InputBtnType::Pause) && (IsPause || CanPause())) TogglePause();
}

// One press does at most one thing: it is left to a window on top that can go back, or opens the
// pause panel, or closes it.
void GameSystemManager::TogglePause() {
    const Ref<PauseUI> panel = UIManager::Instance().GetUI<PauseUI>();
    const Ref<UIBase> top = UIManager::Instance().GetTopUI();
    if (top && top->Backable()) return; // this press closes that window
    if (!panel) return TryPauseGame();
    // A panel that is already closing, or that lies under another window, ignores the press.
    if (!panel->beShowing() || panel->IsCovered()) return;
    // Only the panel is told to close here; TryResumeGame, by contrast, calls PauseGame itself.
    panel->DoClose();
    PlayUiSound(UiAudioType::uiReturn);
}

// Pausing

bool GameSystemManager::CanPause() const {
    return !LevelManager::Instance().MenuSceneLoaded && !GlobalData().ShowingMask && GlobalData().HasInGame &&
           !GlobalData().IsEndGame && !DocumentMgr::Instance().Showing &&
           !FlashbackMgr::Instance().IsFlashing();
}

void GameSystemManager::TryPauseGame() {
    // A panel that already exists, even one on its way out, prevents a second pause.
    if (!CanPause() || UIManager::Instance().GetUI<PauseUI>()) return;
    if (!UIManager::Instance().LoadUI<PauseUI>()) return; // nothing could end a pause without its panel
    PauseGame(true, true, true);
    PlayUiSound(UiAudioType::uiHighlight);
}

void GameSystemManager::TryResumeGame() {
    const Ref<PauseUI> panel = UIManager::Instance().GetUI<PauseUI>();
    // Without a panel on show there is nothing to resume, so a repeated call has no effect.
    if (!panel || !panel->beShowing()) return;
    panel->Close(5);
    PauseGame(false, true, true);
    PlayUiSound(UiAudioType::uiReturn);
}

namespace {
// Kept from the start of a pause to its end, as the clock stands at 0 in between and cannot tell.
struct PausedAim {
    float slowness = 1; // share of the normal speed at which he was aiming
};
} // namespace

// Applies one state to every system concerned, and can be called twice with the same value.
// Outside play it changes nothing.
void GameSystemManager::PauseGame(bool isPause, bool /*blurInteract*/, bool touchUIInteract) {
    if (!GlobalData().HasInGame) return debug::log("主界面无法暂停");
    debug::log("PauseGame", isPause);
    float& slowness = OfRun<PausedAim>().slowness;
    const float normal = GlobalData().TimeScale; // 0 where an area has stopped it
    // Measured only when play was not paused yet. With a normal speed of 1 and an aim at 0.3,
    // slowness becomes 0.3 and the resume sets 1 * 0.3. A second pause would read the stopped
    // clock and store 0, and time would then never start again. Where normal is 0 the share cannot
    // be worked out and counts as 1.
    if (!IsPause) slowness = isPause && normal > 0 ? Clock::TimeScale() / normal : 1;
    Clock::SetTimeScale(isPause ? 0 : normal * slowness);
    Timer::Instance().SetEnabled(!isPause);
    AudioTool& audio = AudioTool::Instance();
    isPause ? audio.PauseMusicAndSFX() : audio.ResumeMusicAndSFX();
    UIManager::Instance().ShowGameUI(!isPause);
    if (touchUIInteract) UIManager::Instance().ShowTouchUI(!isPause);
    if (isPause) GameLogicFuncs::SetJoyStickVibration(0);
    isPause ? HoldPlayer() : ReleasePlayer();
    Statistics::StatisticsManager& statistics = Statistics::StatisticsManager::Instance();
    // The cast gives both branches the type void, which the conditional needs.
    isPause ? void(statistics.UpdatePlayTime()) : statistics.StartRecordGameTime();
    // Set last, because the test for slowness above needs the state from before this call.
    IsPause = isPause;
}

// A dead robot, or one in a scenario, stays locked, even though the pause has no more claim on the
// lock.
static void UnlockInput() {
    const Ref<CharacterController> robot = Robot();
    if (robot && !robot->IsDie() && !GlobalData().IsInScenario) robot->Lock(Locked::Input, false);
}

// Locks are not counted: one that a fall or a death holds is theirs to give back, not the pause's.
void GameSystemManager::HoldPlayer() {
    constexpr float kUnlockTime = 0.3f; // s in which what closed the menu does not reach the robot
    // A set tp marks the lock as the pause's own. If play is paused again within the 0.3 s, the
    // input is still locked but tp is set, so the wait starts afresh. Locked without tp means that
    // something else holds it, and no timer is made that would release it.
    if (const Ref<CharacterController> robot = Robot(); robot && (tp || !robot->IsLock(Locked::Input))) {
        robot->Lock(Locked::Input, true);
        Timer::Instance().Remove(tp);
        tp = Timer::Instance().Add(kUnlockTime, {*this, [this] { // timers stand still until the pause ends
                                                     // Cleared first, so that from here on a lock found
                                                     // on the robot counts as someone else's.
                                                     tp = nullptr;
                                                     UnlockInput();
                                                 }});
    }
}

// A vehicle around the robot is asked in his place. With no robot, or no motor to ask, the answer
// is false.
static bool IsRobotInTheAir() { // also in what he drives
    Ref<CharacterController> jumper = Robot();
    if (const Ref<VehiclesController> vehicle = jumper ? VehiclesController::Around(*jumper) : nullptr)
        jumper = vehicle;
    return jumper && jumper->m_Motor2D && !jumper->m_Motor2D->IsGrounded();
}

// In the air at once: a jump that cannot be steered for a while ends elsewhere.
void GameSystemManager::ReleasePlayer() {
    // On the ground tp is left alone, and its timer gives the input back after the wait. Without
    // tp the pause took no lock, so there is none to release.
    if (tp && IsRobotInTheAir()) {
        // The timer has to go as well, or it would unlock a second time and could lift a lock set
        // since.
        Timer::Instance().Remove(std::exchange(tp, nullptr));
        UnlockInput();
    }
}

} // namespace game
