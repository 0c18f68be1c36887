/*
 * Leaves a level in two stages, for a quit as well as for the restart of a room that is tried out.
 * UnloadLevel acts at once: it stops the entry, closes the windows, raises the mask and hands the
 * callback to the routine StartUnload. That routine waits for the mask, runs TearDown, sees the
 * rooms out and then calls the callback, which leads to the next scene. _isUnloading is set for
 * the whole of this time and turns away a second quit.
 */
#include "engine/message/Messages.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "game/ai/AIBlackBoard.h"
#include "game/ai/AiMgr.h"
#include "game/ai/LocationPointManager.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/input/InputMgr.h"
#include "game/effects/lights/BaseLightController.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/DataDefine.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/resources/ResourceManager.h"
#include "game/frame/resources/ReuseableObjectPool.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/levels/flashbacks/FlashbackMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/scenes/TimelineAreas.h"
#include "game/skills/effects/SkillCameEffect.h"
#include "game/states/hero/ZephCrawlStates.h"
#include "game/ui/dev/LevelDebugManager2D.h"
#include "game/ui/documents/DocumentMgr.h"
#include "game/ui/windows/UIManager.h"
#include "game/vehicles/car/CarController.h"
#include "game/vehicles/mecha/MechaController.h"

// LevelManager's way out of a level.
namespace game {

using Util::AudioTool;
using Util::DataDefine;
using Util::GlobalData;

// Each of the two waits in StartUnload may last up to this much longer than the streaming itself.
constexpr float kStreamingPoll = 0.5f; // s

void LevelManager::QuitLevel(bool notEnd) {
    if (_isUnloading) return;
    GlobalData().QuitingToMenu = true;
    Messages::Send("MSG_ENT_ERLEVEL");
    // The level lives on until the mask has faded in, and he shall not act in it meanwhile.
    if (const Ref<CharacterController> robot = Robot()) robot->Lock(true, {Locked::Input, Locked::State});
    // The loading display is asked for only on the way to the menu.
    UnloadLevel([this, notEnd] { notEnd ? GoToMenuScene() : GoToEndScene(); }, notEnd);
}

void LevelManager::Restart() {
    const Ref<LevelDebugManager2D> tryOut = SceneObject::FindFirst<LevelDebugManager2D>();
    // Only a room that is tried out, with no level under way, goes on to the lines below.
    // EnterLevel needs no test for _isUnloading here, as it turns requests away by itself.
    if (m_IsUnderWay || !tryOut) return EnterLevel(false);
    if (_isUnloading) return;
    Messages::Send("MSG_ENT_ERLEVEL");
    UnloadLevel([] { StartFreeRoutine(LevelDebugManager2D::BeginAnew()); }, true);
}

void LevelManager::UnloadLevel(Callback<void()> callback, bool showLoading) {
    _isUnloading = true;
    // Also keeps RegistCheckPoint from making a checkpoint current when its room arrives this
    // late.
    m_IsUnderWay = false;
    // An entry that ran on would put a player into rooms that are about to go.
    m_Entering.Stop();
    DocumentMgr::Instance().CloseDocScreen();
    TimeScalseTrigger::ForgetSlowMotion();
    Clock::SetTimeScale(GlobalData().TimeScale); // in a pause, what follows would wait for ever
    UIManager::Instance().ClearAllInterfaces();
    UIManager::Instance().ShowMask(true, {}, showLoading);
    StartFreeRoutine(StartUnload(std::move(callback)));
}

Routine LevelManager::StartUnload(Callback<void()> callback) {
    co_await Seconds(Util::GlobalConfig::Load()->UI_CONFIG.MaskFadeInTimer);
    Messages::Send("MSG_QUIT_GAME");
    // An error skips the rest of TearDown but not the unloading. If it ended this routine,
    // _isUnloading would stay set and no level could be entered or left again.
    debug::tryCatch([this] { TearDown(); });
    while (IsLoading()) co_await Seconds(kStreamingPoll);
    // Called only when no room is loading any more, so that none arrives after it.
    UnloadAllMap();
    while (!IsUnloadOver()) co_await Seconds(kStreamingPoll);
    ClearCheckPointData(); // of a room that was still coming
    GameCameraManager::Instance().UnloadMainCamera();
    GameSystemManager::Instance().PauseGame(false, true, true);
    Clock::SetTimeScale(GlobalData().TimeScale); // a pause in mid-aim has just gone back to slow motion
    AudioTool::Instance().ResumeGlobalVolume();  // an entry that failed has left it muted
    // Before the callback, since a level that is asked for while this is set is refused.
    _isUnloading = false;
    callback();
}

// That he sits in the car is saved, but every level begins on foot.
static void LeaveCar() {
    const Ref<CharacterController> robot = Robot();
    if (robot && robot->IsEnvironment(Environment::Car)) robot->SetEnvironment(Environment::Car, false);
}

// All that a level has beside its rooms and its camera.
void LevelManager::TearDown() {
    GlobalData().IsInScenario = false;
    FlashbackMgr::Instance().Abort();
    // This and the flag below are static: they outlive the rooms and would reach into the next
    // level.
    AIBlackBoard::Clear();
    ZephCrawlState::toIdle = false;
    AiMgr::Instance().ClearAiList();
    Statistics::StatisticsManager::Instance().EndGameStatistics();
    // These two belong to no room, and would stand in a level that is started again.
    for (const int id : {DataDefine::HumanPlayer, DataDefine::DizeVichle})
        if (const Ref<CharacterController> character = CharacterMgr::Instance().Find(id))
            Destroy(character->Object());
    // Needs the robot, so it comes ahead of ClearPlayers.
    LeaveCar();
    CharacterMgr::Instance().ClearPlayers();
    CarController::GameDestroy();
    MechaController::GameDestroy();
    ResourceManager::Instance().Release();
    ClearCheckPointData();
    // The rooms are still there and their objects may unregister later. UnregistDestructableObj
    // then finds no entry, which it reports only while there is a Player.
    ClearDestructableObjData();
    LocationPointManager::Instance().ClearData();
    ReuseableObjectPool::Instance().CleanPool();
    SkillCameEffect::Instance().Destroy();
    SkillCameEffect::Instance().SelfDispose();
    AudioTool::Instance().StopAll();
    BaseLightController::Instance().Dispose();
    GameLogicFuncs::SetJoyStickVibration(0);
}

} // namespace game
