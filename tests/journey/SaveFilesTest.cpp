/*
 * Checks what a saved game brings back after a quit, by playing, ending the run and starting again
 * on the same scratch folder. SaveAt plants the first save, GoOnFromTitle continues from whatever
 * save is there, and RunAnew stands between the two runs.
 */
#include "engine/base/Application.h"
#include "engine/loop/Frame.h"
#include "engine/physics/Physics.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "game/frame/LayerMgr.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/ScratchFolder.h"
#include "tests/journey/PlayerInCar.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;
using game::Util::SaveMgr;

// As a new process does: only what lies in the folder is known.
static void RunAnew(Player& player, const ScratchFolder& disk) {
    player.Steer(0);
    EndRun();
    Application::SetSaveFolder(disk / "");
    Resources::SetExactLoads(true);
}

static void SaveAt(int checkPoint) {
    // The scene is the checkpoint without its last digit: 400503 lies in scene 40050.
    SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::Scene, checkPoint / 10);
    SaveMgr::Instance().SaveInt(SaveMgr::SaveKey::SavePoint, checkPoint);
    SaveMgr::Instance().SaveBool(SaveMgr::SaveKey::Played, true);
}

static void GoOnFromTitle(Player& player) {
    SceneLoader::Load("Start");
    player.PassTitle();
    player.AwaitLevel();
}

TEST_CASE("save files: after a quit at the wheel he is on foot, and the depot behind him stands open") {
    // Declared before the player, so the folder is still there when he is destroyed.
    const ScratchFolder disk;
    Player player(400503, 30);
    RunAnew(player, disk);
    SaveAt(400503);
    GoOnFromTitle(player);
    // The second walkthrough ends with him in the car, at the checkpoint that the next run must
    // find.
    for (const int checkPoint : {400503, 400601}) AllWalkthroughs().at(checkPoint)(player);
    REQUIRE(player.Robot().IsEnvironment(game::Environment::Car));
    player.Steer(0);
    game::LevelManager::Instance().QuitLevel(true);
    player.AwaitTitle();

    RunAnew(player, disk);
    GoOnFromTitle(player);
    CHECK(player.CheckPoint() == 400602);
    CHECK(!player.Robot().IsEnvironment(game::Environment::Car));
    Board(player);
    Drive(player, kLeft, Until(8));
    player.Steer(0);
    player.Wait(2);
    const Vector2 shutter(player.Find("/Mine_3/Shutter").GetTransform().Position());
    // The ray runs from 2 left of the shutter to 2 right of it, 1 above its position. Hitting no
    // ground means that the way is open.
    CHECK(!Physics::RayCast(shutter + Vector2(-2, 1), Vector2::Right, 4, game::LayerMgr::GroundMask()));
}
