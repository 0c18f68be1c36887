/*
 * Follows two enemies, a sentry and a sleeper, through being spawned, reset and removed. Some
 * cases play in a finished room, where the player's walk sets off the triggers; others build a
 * bare room object and hand it to the manager themselves, so that they can destroy it at a chosen
 * moment. Enemies appear some time after their room is set up, so a test must wait before it asks
 * for their positions.
 */
#include <doctest/doctest.h>

#include "engine/script/BehaviourTree.h"
#include "game/ai/AIComponent.h"
#include "game/ai/AiMgr.h"
#include "game/characters/CharacterMgr.h"
#include "game/characters/model/ModelController.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/flow/LevelManager.h"
#include "game/levels/streaming/Scenes.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

namespace {

constexpr int kRoom = 90010, kSentry = 901, kSleeper = 902;

// Looked up anew on each call, so no test clings to an enemy that has been replaced; the result is
// empty when there is none.
Ref<CharacterController> Enemy(int id) { return CharacterMgr::Instance().Find(id); }
// The enemy must exist, since the result of the search is used unchecked.
float XOf(int id) { return Enemy(id)->Position().x; }

void AwaitEnemies(Player& player) {
    player.Wait({"both are there", [] { return Enemy(kSentry) && Enemy(kSleeper); }}, 2);
}

SceneObject& SetUpRoom() {
    Scenes& room = SceneObject::Create("Room").Add<Scenes>();
    // The id is set before loading because the table of enemies is kept by room id.
    room.id = kRoom;
    AiMgr::Instance().DoLoad(room);
    return room.Object();
}

} // namespace

TEST_CASE("enemies: after a death they are back at their places, and their trees and triggers begin anew") {
    Player player("tryout/enemies");
    AwaitEnemies(player);
    // The second life repeats it all to show that trees and triggers work again. It also kills the
    // sleeper first, so that a dead enemy must come back as well as a living one.
    for (int life = 0; life < 2; ++life) {
        CAPTURE(life);
        player.Wait({"the sentry paces", [] { return XOf(kSentry) > -4; }}, 4);
        CHECK(XOf(kSleeper) == 8);
        // The model is checked apart from the character, since it could have been left at another
        // place.
        CHECK(Enemy(kSleeper)->m_ModelController->GetTransform().Position().x == 8);
        player.Picture("asleep");
        player.WalkTo(5);
        player.Wait({"both have run", [] { return XOf(kSleeper) > 12 && XOf(kSentry) < -10; }}, 5);
        if (life == 1) Enemy(kSleeper)->Die(DieType::Press);

        player.MayDie();
        player.Robot().Die(DieType::DirArea);
        player.Wait({"the sleeper is back", [] { return XOf(kSleeper) == 8; }}, 10);
        // The sentry may already have begun to pace, so it gets a tolerance of about 0.02 * (1 +
        // 8) = 0.18, while the sleeper must be at 8 exactly.
        CHECK(XOf(kSentry) == doctest::Approx(-8).epsilon(0.02));
        CHECK(!Enemy(kSleeper)->IsDie());
        CHECK(Enemy(kSleeper)->GetTransform().Parent()->Object().Name() == "AI_902");
        player.AwaitRevival();
    }
}

TEST_CASE("enemies: one that a trigger has destroyed is left alone by its points") {
    Player player("tryout/enemies");
    AwaitEnemies(player);
    // The reference is taken while the enemy lives and reads as empty once the model is destroyed,
    // which shows that the model went too.
    const Ref<Component> model = Enemy(kSleeper)->m_ModelController;
    player.WalkTo(22);
    CHECK(!Enemy(kSleeper));
    CHECK(!model);
    // The reset is called directly, with the sleeper already gone, and must cope with points whose
    // enemy no longer exists.
    LevelManager::Instance().CurrentCheckPoint->ResetObjectsState();
    player.Wait(0.2f);
}

TEST_CASE("enemies: a room that goes leaves none behind, also while they are still loading") {
    Player player("empty_stage");
    // The count is taken beforehand because the stage may hold models of its own, such as the
    // robot's.
    const size_t models = SceneObject::FindAll<ModelController>(true).size();
    // The first room is destroyed before its enemies have loaded, the second after both have
    // arrived.
    for (const bool waits : {false, true, false}) { // the third time their template is at hand
        SceneObject& room = SetUpRoom();
        if (waits) AwaitEnemies(player), player.Wait(0.2f);
        Destroy(room);
        player.Wait(0.5f);
        CHECK(!Enemy(kSentry));
        CHECK(SceneObject::FindAll<AIComponent>(true).empty());
        CHECK(SceneObject::FindAll<ModelController>(true).size() == models);
    }
}

TEST_CASE(
    "enemies: the player's progress decides who is spawned, and a reset point where a death or a start puts "
    "them") {
    Player player("empty_stage");
    // A reference to the real progress, so the steps down and up below change what the spawning
    // sees.
    int& checkPoint = Util::GlobalData().CurCheckPoint;
    std::vector<AIInfo>& table = GameSystemManager::Instance().AllScene[kRoom].Info.AiInfos;
    table[0].StatePoints[0].CkpId = checkPoint - 2;
    table[1].CkpId = 0;
    table[1].StatePoints.push_back({.Pos = {12, 0}, .IsReset = true, .ResetCkpId = 100101});
    table[1].Triggers[0].ResetCkpId = 100101;
    SceneObject& room = SetUpRoom();
    player.Wait(0.5f);
    CHECK(XOf(kSleeper) == 12);
    Destroy(room);
    player.Wait(0.5f);

    --checkPoint;
    SetUpRoom();
    player.Wait(0.5f);
    // The progress stays lowered until the loading is over and is then restored. So the sleeper
    // starts at 8, and the reset that follows, under the higher progress, puts it at 12.
    ++checkPoint;
    CHECK(!Enemy(kSentry));
    CHECK(XOf(kSleeper) == 8);

    LevelManager::Instance().CurrentCheckPoint->ResetObjectsState();
    CHECK(XOf(kSleeper) == 12);
    // The reset has put it at 12, so passing 15 shows that it is running again.
    player.Wait({"its trigger has started it", [] { return XOf(kSleeper) > 15; }}, 3);
    AiMgr::Instance().ClearAiList();
    player.Wait(0.1f);
    CHECK(!Enemy(kSleeper));
}
