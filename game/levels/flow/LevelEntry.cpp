/*
 * Takes the player from a chosen checkpoint to a running level. EnterLevel starts from the save
 * and LoadLevelByCheckpointId from a given id; both reach LoadLevel, which clears the interface,
 * mutes the sound and starts the routine Enter. That loads the rooms, finds a checkpoint to start
 * at, loads and starts the player, and finally lifts the mask. If a room offers no start, Enter
 * falls back to earlier save points, and GiveUp quits when none is left.
 */
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/SceneLoader.h"
#include "engine/type/Enum.h"
#include "game/foundation/callbacks/Arrival.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/GlobalData.h"
#include "game/frame/Milestones.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/saves/StatisticsManager.h"
#include "game/frame/tables/CSVReader.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/Furthest.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/PlayerStart.h"
#include "game/levels/flow/ScenarioManager.h"
#include "game/levels/streaming/Scenes.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/windows/UIManager.h"

// LevelManager's way into a level.
namespace game {

using Util::AudioTool;
using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

constexpr int kOpening = 0;             // scenario
constexpr float kWaitBehindMask = 0.1f; // s between the templates of a room
constexpr float kGroundReach = 3;       // below a checkpoint
constexpr float kCameraHeight = 1.5f;   // above the player's feet
constexpr float kSettleTime = 1.5f;     // s from the player's start until the mask lifts

// Which checkpoint

static std::vector<int> AllCheckPoints() {
    const CSVReader& table = CSV::DRCheckPoint::Instance();
    std::vector<int> ids;
    for (int row = 0; row < table.num(); ++row) ids.push_back(table.getInt(row, "CheckPointId"));
    // Callers rely on the order: LastSavePoint keeps the last match as the greatest, and
    // KnownCheckPoint takes the first match as the lowest in its room.
    std::ranges::sort(ids);
    return ids;
}

static void TellOfUnknownCheckPoint(int id) {
    Log::Warning("There is no checkpoint " + std::to_string(id));
    UIManager::Instance().ShowHint(DataDefine::Hint_UnknownCheckPoint);
}

void LevelManager::TellOfBrokenRoom() { UIManager::Instance().ShowHint(DataDefine::Hint_BrokenRoom); }

static bool IsKnown(int id) { return !CSV::DRCheckPoint::getline(id)->IsMissing(); }

// The temporary point counts only when continuing, and two milestones make the lasting one win
// regardless. Otherwise the further of the two is taken: 30 saved and 32 temporary give 32, or 30
// if 32 is not in the table.
static int SavedCheckPoint(bool isContinue) {
    const int saved = SaveMgr::Instance().GetInt(SaveMgr::SaveKey::SavePoint);
    const int temporary = SaveMgr::Instance().GetInt(SaveMgr::SaveKey::TempSavePoint);
    if (!isContinue || temporary == Milestone::kDriveTempPoint || saved == Milestone::kCarSavePoint)
        return saved;
    if (temporary <= saved || IsKnown(temporary)) return std::max(saved, temporary);
    TellOfUnknownCheckPoint(temporary);
    return saved;
}

// 0 when there is none.
static int LastSavePoint(int upTo) {
    int last = 0;
    for (const int id : AllCheckPoints())
        if (id <= upTo && CSV::DRCheckPoint::getline(id)->IsSave) last = id;
    return last;
}
// A checkpoint id is its room times ten plus a digit, so for room 4 this looks up to 39.
static int SavePointBeforeRoom(int room) { return LastSavePoint(room * 10 - 1); }

// An old or damaged save may name any: it then goes on where that room begins, or before it.
static int KnownCheckPoint(int id) {
    if (id == 0) return DataDefine::FirstCkpID;
    if (IsKnown(id)) return id;
    TellOfUnknownCheckPoint(id);
    const int furthest = SaveMgr::Instance().GetMaxCkpId();
    // An unknown 57 with a furthest checkpoint of 43 becomes 43, and the search below then gives
    // the first checkpoint of room 4.
    if (furthest > 0) id = std::min(id, furthest); // it opens no chapter that he has not reached
    for (const int known : AllCheckPoints())
        if (known / 10 == id / 10) return known;
    // No checkpoint of that room is known. The lower bound covers the 0 that comes back when no
    // save point lies before it.
    return std::max(SavePointBeforeRoom(id / 10), DataDefine::FirstCkpID);
}

// The one that was asked for, else the first that its room has.
Ref<CheckPoint> LevelManager::FindStart(int checkPointId) const {
    if (const Ref<CheckPoint> asked = GetCheckPoint(checkPointId)) return asked;
    for (const auto& [id, other] : _checkPoints) {
        if (!other || other->SceneId != checkPointId / 10) continue;
        TellOfUnknownCheckPoint(checkPointId);
        return other;
    }
    return {};
}

// The scenes beside the rooms

static bool IsLoadingScene(const SceneHandle& scene) {
    return scene.Name() == NameOf(Util::SceneId::Loading);
}

static bool IsRoom(const SceneHandle& scene) {
    const auto isLoadedRoot = [](const Ref<SceneObject>& object) {
        const Ref<Scenes> root = object->GetBelow<Scenes>();
        // Having a Scenes object is not enough: it must be the very root that SeamlessMapManager
        // holds for that id.
        return root && SeamlessMapManager::Instance().RootOf(root->id) == root;
    };
    return std::ranges::any_of(scene.Roots(), isLoadedRoot);
}

// It keeps the screen black where no other camera is.
static void LoadLoadingScene() {
    if (std::ranges::none_of(SceneLoader::Loaded(), IsLoadingScene))
        SceneLoader::LoadAdditive(NameOf(Util::SceneId::Loading));
}

// The menu, the end scene, or a room that was tried out.
static void UnloadWhatCameBefore() {
    for (const SceneHandle& scene : SceneLoader::Loaded())
        if (!IsLoadingScene(scene) && !IsRoom(scene)) SceneLoader::Unload(scene);
}

// Entering

void LevelManager::EnterLevel(bool isContinue) {
    if (IsBusy()) return;
    GlobalData().IsInScenario = false;
    // The save is read when this runs, so after a running level has been unloaded and not before.
    const auto load = [this, isContinue] { LoadLevel(SavedCheckPoint(isContinue), true); };
    if (!GlobalData().HasInGame) return load();
    GlobalData().LoadLevelInGame = true;
    Messages::Send("MSG_ENT_ERLEVEL");
    UnloadLevel(load, true);
}

void LevelManager::LoadLevelByCheckpointId(int id) {
    // Does nothing while another change of level is under way.
    if (!IsBusy()) LoadLevel(id, false);
}

void LevelManager::LoadLevel(int checkPointId, bool withLoadingScene) {
    if (withLoadingScene) LoadLoadingScene();
    MenuSceneLoaded = GlobalData().LoadLevelInGame = false;
    Messages::Send("MSG_START_ENTER_LEVEL");
    UIManager& ui = UIManager::Instance();
    ui.ClearAllInterfaces();
    ui.LoadUI<GameUI>();
    ui.LoadUI<TouchUI>();
    AudioTool::Instance().StopAll();
    // Stays muted until RevealLevel restores the volume.
    AudioTool::Instance().GlobalMute();
    SeamlessMapManager::Instance().UnloadFinish();
    SeamlessMapManager::Instance().LoadingWait = kWaitBehindMask;
    Statistics::StatisticsManager::Instance().StartGameStatistics();
    // The id is checked before the routine starts, so Enter begins with a known checkpoint or the
    // first one.
    m_Entering = StartFreeRoutine(Enter(KnownCheckPoint(checkPointId)));
}

Routine LevelManager::Enter(int checkPointId) {
    CurrentCheckPoint = nullptr;
    while (checkPointId != 0) {
        co_await LoadRooms(checkPointId);
        CurrentCheckPoint = FindStart(checkPointId);
        if (CurrentCheckPoint) break;
        Log::Error("The level cannot start in room " + std::to_string(m_sceneId));
        TellOfBrokenRoom();
        // A failed room 5 leads to the last save point up to 49. When there is none, 0 ends the
        // loop.
        checkPointId = SavePointBeforeRoom(m_sceneId);
    }
    if (!CurrentCheckPoint) co_return GiveUp();
    // FindStart may have returned another checkpoint than the one asked for, so the id is set
    // again.
    SetCheckPointId(CurrentCheckPoint->Id);
    RaiseFurthest(LastSavePoint(m_checkPointId)); // the file that tells it may have been lost
    // The old scenes go only now, when a place to start has been found.
    UnloadWhatCameBefore();
    if (const Ref<GameUI> hud = UIManager::Instance().GetUI<GameUI>())
        hud->ShowJumpButton(m_checkPointId < Milestone::kNoArms);

    const Arrival<Ref<CharacterController>> player;
    PlayerStart::Load(m_checkPointId == Milestone::kHuman, player.Receiver());
    co_await player;
    Player = player.Value();
    co_await Seconds(PlayerStart::kDelay);
    if (Player) debug::tryCatch([this] { StartPlayer(); });
    // StartPlayer sets this flag near its end, so one test covers a missing player and a start
    // that broke off earlier. The flag must be false on entry.
    if (!m_IsUnderWay) co_return GiveUp();
    co_await RevealLevel();
}

// The checkpoint's own room, then those that its row names.
Routine LevelManager::LoadRooms(int checkPointId) {
    // Must come first, as the lines below use m_sceneId.
    SetCheckPointId(checkPointId);
    GlobalData().SetGravityPercent(CSV::DRScene::getline(m_sceneId)->BaseGravity);
    std::vector<int> rooms = CSV::DRCheckPoint::getline(checkPointId)->ExtraLoad.toList();
    rooms.insert(rooms.begin(), m_sceneId);
    for (const int id : rooms) {
        const Arrival<Ref<Scenes>> room;
        SeamlessMapManager::Instance().LoadMap(MapData(id), room.Receiver());
        co_await room;
        if (room.Value()) continue;
        // Without its own room the level cannot start, so the rest is not loaded and Enter looks
        // for another start. A missing extra room only brings up a hint.
        if (id == m_sceneId) co_return;
        TellOfBrokenRoom();
    }
    co_await NextFrame(); // checkpoints register in their first one
}

static bool OpensNewGame(int room) {
    const bool hasPlayed =
        SaveMgr::Instance().GetData(SaveMgr::SaveKey::Played, false, DataDefine::SavePath_InGame);
    return !hasPlayed && room == DataDefine::FirstSceneID && ScenarioManager::Instance().Find(kOpening);
}

void LevelManager::StartPlayer() {
    const Vector3 place = PlayerStart::Place(*Player, *CurrentCheckPoint, kGroundReach);
    CurrentCheckPoint->EnterGameDataInit();
    PlayerStart::FaceAsAsked(*Player, *CurrentCheckPoint);
    // The opening scenario plays instead of the camera's follow routine. At kWalker neither is
    // started here.
    if (OpensNewGame(m_sceneId))
        ScenarioManager::Instance().PlayScenarioById(kOpening);
    else if (m_checkPointId != Milestone::kWalker)
        StartFreeRoutine(PlayerStart::FollowWithCamera(Player, Vector2(place), kCameraHeight));
    // Set before the message, so that its receivers already find the level loaded.
    LevelLoaded = m_IsUnderWay = true;
    Messages::Send("MSG_SCENE_INIT");
}

Routine LevelManager::RevealLevel() {
    co_await Seconds(kSettleTime);
    UIManager::Instance().ShowMask(false);
    co_await Seconds(Util::GlobalConfig::Load()->UI_CONFIG.MaskFadeInTimer);
    AudioTool::Instance().ResumeGlobalVolume();
    // From now on EnterLevel unloads the running level before it loads another.
    GlobalData().HasInGame = true;
    GlobalData().IsEndGame = false;
}

void LevelManager::GiveUp() {
    TellOfBrokenRoom();
    QuitLevel(true);
}

} // namespace game
