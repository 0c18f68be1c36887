/*
 * Makes a loaded scene playable on its own when the game systems are not up yet. OnCreated starts
 * them with InitDebugGame as the callback, which checks the rooms and checkpoints, sets the global
 * values and settings, loads the windows, chooses the checkpoint nearest to the start and asks for
 * the player. The rest follows in callbacks: OnLoadPlayer keeps the player, and after a delay
 * StartPlayer places him, sees to the camera and sends MSG_SCENE_INIT. BeginAnew reloads the scene
 * and goes through the same setup again.
 */
#include "game/ui/dev/LevelDebugManager2D.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Device.h"
#include "engine/camera/CameraRig.h"
#include "engine/message/Messages.h"
#include "engine/resource/SceneLoader.h"
#include "engine/type/Fields.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/Milestones.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/GraphicSettings.h"
#include "game/frame/settings/HardwareUtil.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/flow/PlayerStart.h"
#include "game/levels/flow/ScenarioManager.h"
#include "game/levels/streaming/Scenes.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/hud/TouchUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::GlobalData;
using Util::SaveMgr;

constexpr float kTryOutGroundReach = 5; // below the checkpoint
constexpr float kScenarioDelay = 2;     // s from the player's arrival

COMPONENT_FIELDS(LevelDebugManager2D) {
    FIELD(initPos, "initPos");
    FIELD(gravityPercent, "gravityPercent");
    FIELD(loadHumanPlayer, "loadHumanPlayer");
    FIELD(cameraOffsetY, "cameraOffsetY");
    FIELD(scenarioToPlay, "scenarioToPlay");
    FIELD(autoStartScenario, "autoStartScenario");
    FIELD(isPad, "isPad");
    FIELD(loadPlayerEnemy, "loadPlayerEnemy");
    FIELD(loadPlayerEnemyPoint, "loadPlayerEnemyPoint");
}

void LevelDebugManager2D::OnCreated() {
    // With the systems already up, this object does nothing by itself. That holds after a reload
    // too, which is why BeginAnew calls InitDebugGame directly.
    if (GameSystemManager::Instance().IsInited()) return;
    // Has to come before Init, so that the saves are already kept in memory when the systems start
    // to use them.
    Saves::StayInMemory();
    GameSystemManager::Instance().Init(Bind<&LevelDebugManager2D::InitDebugGame>(*this));
}

Routine LevelDebugManager2D::BeginAnew() {
    SceneLoader::Load(SceneLoader::Loaded().front().Name());
    co_await NextFrame(); // checkpoints register in their first one
    const Ref<LevelDebugManager2D> tryOut = SceneObject::FindFirst<LevelDebugManager2D>();
    // A scene without this component is restarted by the LevelManager instead.
    if (!tryOut) co_return LevelManager::Instance().EnterLevel(false);
    // GetClosestCkp will overwrite CurCheckPoint, so the last checkpoint has to be handed over as
    // initPos before InitDebugGame runs. If it isn't found, initPos stays as the scene set it.
    if (const Ref<CheckPoint> last = LevelManager::Instance().GetCheckPoint(GlobalData().CurCheckPoint))
        tryOut->initPos = last->GetTransform();
    tryOut->InitDebugGame();
}

// A room's enemies come with its Scenes.
static void LookForLostEnemies() {
    const std::vector<Ref<Scenes>> rooms = SceneObject::FindAll<Scenes>(true);
    // Compares the configured rooms of each loaded scene with the ids of the Scenes components
    // present. If the table gives a scene rooms 11 and 12 and only 11 has its component, the
    // warning names 12.
    for (const SceneHandle& scene : SceneLoader::Loaded())
        for (const auto& [id, room] : GameSystemManager::Instance().AllScene)
            if (room.Info.Name == scene.Name() && std::ranges::count(rooms, id, &Scenes::id) == 0)
                Log::Warning(
                    fmt::format("Configs/SceneConfig: nothing of room {} comes, as rooms/{} has no "
                                "{{ \"type\": \"Scenes\", \"id\": {} }}",
                                id, scene.Name(), id));
}

static void LookForWrongCheckPoints() {
    for (const Ref<CheckPoint>& checkPoint : SceneObject::FindAll<CheckPoint>()) {
        const std::string path = checkPoint->Object().Path();
        const int id = checkPoint->Id;
        // A row with another id than the one asked for shows that the table has none for this
        // checkpoint.
        if (checkPoint->Data->CheckPointId != id)
            Log::Warning(fmt::format("{}: DRCheckPoint has no row {}", path, id));
        // If A and B both have id 7 and the LevelManager knows A, then A passes and B is reported
        // along with A's path. An id it doesn't know gives null and no warning here.
        const Ref<CheckPoint> first = LevelManager::Instance().GetCheckPoint(id);
        if (first && first != checkPoint)
            Log::Warning(fmt::format("{}: the checkpoint {} stands twice; {} counts", path, id,
                                     first->Object().Path()));
    }
}

// Runs once the systems are up, and again on each restart. The checks at the top only log; the
// setup goes on whatever they find.
void LevelDebugManager2D::InitDebugGame() {
    LookForLostEnemies();
    LookForWrongCheckPoints();
    SaveMgr& saves = SaveMgr::Instance();
    GlobalData().IsPad = isPad;
    // As for a new player, since no saved setting is read.
    GlobalData().RecQuality =
        Util::HardwareUtil::GetHardwareLevel(Device::GraphicsName(), Device::MemorySize());
    // Uses the level worked out just above, so it must stay after it.
    Util::ExtendTool::SetQuality(GlobalData().RecQuality);
    Util::ExtendTool::SetFrameRate(FrameRate::High);
    // The save and the live value get the same percentage, so reading the save later doesn't bring
    // back a different gravity.
    saves.SaveData(SaveMgr::SaveKey::GlobalGravityPercent, gravityPercent, DataDefine::SavePath_InGame);
    GlobalData().SetGravityPercent(gravityPercent);
    GlobalData().HasInGame = true;
    UIManager::Instance().LoadUI<GameUI>();
    UIManager::Instance().LoadUI<TouchUI>();

    // Must come before the next line, which uses CurrentCheckPoint without a test. It is set even
    // in a scene that has no checkpoint.
    GetClosestCkp();
    // Either is enough for the human: the checkpoint kHuman, or the field loadHumanPlayer at
    // another checkpoint.
    const bool isHuman = LevelManager::Instance().CurrentCheckPoint->Id == Milestone::kHuman;
    PlayerStart::Load(isHuman || loadHumanPlayer, Bind<&LevelDebugManager2D::OnLoadPlayer>(*this));
    if (loadPlayerEnemy && loadPlayerEnemyPoint)
        CharacterMgr::Instance().LoadPlayerEnemy(Bind<&LevelDebugManager2D::OnLoadEnemy>(*this));
}

void LevelDebugManager2D::GetClosestCkp() {
    // A reference, so that both assignments below change the LevelManager's own field.
    Ref<CheckPoint>& current = LevelManager::Instance().CurrentCheckPoint;
    const std::vector<Ref<CheckPoint>> all = SceneObject::FindAll<CheckPoint>();
    ckpFound = !all.empty();
    if (!ckpFound) {
        // A scene without checkpoints gets a bare one at the start place. ckpFound stays false,
        // CurCheckPoint and CurScene keep their values, and StartPlayer leaves out
        // EnterGameDataInit.
        current = SceneObject::Create("CurrentCheckPoint").Add<CheckPoint>();
        return current->GetTransform().SetPosition(StartPlace());
    }
    // Vector2 leaves depth out of the distance: from a start at (0, 0), a checkpoint at (3, 4, 50)
    // counts as 5 away and beats one at (6, 0, 0). Of equally near ones the first in the list
    // wins.
    current = std::ranges::min(all, {}, [this](const Ref<CheckPoint>& checkPoint) {
        return Vector2(checkPoint->GetTransform().Position() - StartPlace()).Length();
    });
    GlobalData().CurCheckPoint = current->Id;
    GlobalData().CurScene = current->SceneId;
}

void LevelDebugManager2D::OnLoadPlayer(Ref<CharacterController> player) {
    if (!player) return;
    // _player has to be set before the timer is, as StartPlayer uses it without a test.
    LevelManager::Instance().Player = _player = player;
    Timer::Adds(PlayerStart::kDelay, Bind<&LevelDebugManager2D::StartPlayer>(*this));
    if (!autoStartScenario) return;
    const auto play = [this] { ScenarioManager::Instance().PlayScenarioById(scenarioToPlay); };
    Timer::Adds(*this, kScenarioDelay, play);
}

void LevelDebugManager2D::OnLoadEnemy(Ref<CharacterController> enemy) {
    if (!enemy) return;
    enemy->Init();
    // InitDebugGame loads the enemy only if loadPlayerEnemyPoint is set, so it isn't tested again;
    // the point must outlive the loading.
    enemy->m_Motor2D->Teleport(loadPlayerEnemyPoint->GetTransform().Position());
}

void LevelDebugManager2D::StartPlayer() {
    CheckPoint& checkPoint = *LevelManager::Instance().CurrentCheckPoint;
    PlayerStart::Place(*_player, checkPoint, kTryOutGroundReach);
    if (ckpFound) checkPoint.EnterGameDataInit();
    PlayerStart::FaceAsAsked(*_player, checkPoint);
    // With a scenario to play, the rig is switched off and no following starts. At the checkpoint
    // kWalker the rig is left as it is, but following isn't started here either.
    if (autoStartScenario)
        GameCameraManager::Instance().Rig()->SetEnabled(false);
    else if (checkPoint.Id != Milestone::kWalker)
        StartRoutine(PlayerStart::FollowWithCamera(_player, Vector2(StartPlace()), cameraOffsetY));
    // Sent last, so that its listeners find the player placed and turned and the camera settled on
    // one of these ways.
    Messages::Send("MSG_SCENE_INIT");
    UIManager::Instance().ShowMask(false); // it is up after a restart
}

} // namespace game
