/*
 * Checks that a behaviour tree can take the robot out of the player's hands, move him about and
 * give him back. A tree starts when he walks into a scene, by message with its number, or by being
 * set on the runner below the robot. The input tells who is in command, and the locks tell what a
 * tree has left behind. The last case is about the location points, which have ids by which they
 * are found.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/script/BehaviourTree.h"
#include "game/ai/LocationPoint.h"
#include "game/ai/LocationPointManager.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateType.h"
#include "tests/engine/script/FromText.h"
#include "tests/journey/PlayerAtPuzzles.h"

using namespace game;
using namespace journey;

namespace {

bool IsDriven(Player& player) { return player.Robot().m_Input->IsAI(); }
// The condition keeps a reference to the player, who must outlive it.
Until GivenBack(Player& player) {
    return {"he is given back", [&] { return !IsDriven(player); }};
}

// The key is let go once the tree has him; otherwise the direction would stay pressed during the
// scene.
void EnterScene(Player& player) {
    player.Walk(kRight, {"the tree has him", [&] { return IsDriven(player); }});
    player.Steer(0);
}

} // namespace

TEST_CASE("player AI: a tree walks and carries the robot whatever is pressed, and gives him back") {
    Player player("tryout/scripted_walk", 30);
    EnterScene(player);
    CHECK(player.Robot().IsLock(Locked::Skill));
    // Left is pressed against the tree. He must still arrive near 5; an epsilon of 0.1 allows
    // about 0.1 * (1 + 5) = 0.6 there.
    player.Steer(kLeft);
    player.Wait({"he is shocked", [&] { return player.IsIn(StateType::Scenario); }});
    CHECK(player.Place().x == doctest::Approx(5).epsilon(0.1));
    CHECK(!player.Robot().m_Motor2D->IsFacingRight());
    // Released before he is given back, or the pressed key would walk him away from the place that
    // is checked below.
    player.Steer(0);
    player.Wait({"he flees", [&] { return player.IsIn(StateType::DownFlee); }});
    player.Wait(GivenBack(player));
    player.Wait(0.5f);
    CHECK(player.Place().x > 17);
    CHECK(player.Place().y == doctest::Approx(3).epsilon(0.02));
    CHECK(player.Robot().Locks() == Locked::Null);
    player.WalkTo(16);
}

TEST_CASE("player AI: a stretch that is broken off while he is carried leaves him free") {
    Player player("tryout/scripted_walk");
    EnterScene(player);
    // The lock on physics is the sign that he is being carried, so both subcases break in at that
    // stage.
    player.Wait({"he is carried", [&] { return player.Robot().IsLock(Locked::Physics); }});
    SUBCASE("by the message") { Messages::Send("MSG_Player_AI_DEACTIVATE", false, false); }
    SUBCASE("by his death") {
        player.MayDie();
        player.Robot().Die(DieType::DirArea);
        Messages::Send("MSG_Player_AI_ACTIVATE", 1); // the dead are not driven
        player.AwaitRevival();
    }
    // Either way of breaking off ends in the same checks: after a second nobody drives him and no
    // lock is left.
    player.Wait(1);
    CHECK(!IsDriven(player));
    CHECK(player.Robot().Locks() == Locked::Null);
}

TEST_CASE("player AI: a tree carries him off a rope, and away from a box") {
    const auto tree = FromText<TreeAsset>(R"({ "Root": {
        "type": "PlayerTeleportMoveToAction", "targetPointId": 14, "speed": 8, "speedCurve": [[0, 1]] } })");
    // Each entry names a thing, the place for it, and the state in which he holds on to it.
    const std::tuple<const char*, Vector3, StateType> holds[] = {
        {"Blueprints/Ropes/Rope", {-4, 6.3f}, StateType::OnChain},
        {"Blueprints/NormalBox_1", {-4, 0.62f}, StateType::PullAndPush}};
    for (const auto& [thing, place, state] : holds) {
        Player player("tryout/scripted_walk");
        Instantiate(*Resources::Load<Template>(thing), place);
        // The state is copied under a new name because before C++20 a lambda cannot capture a
        // structured binding.
        player.Walk(kLeft, {"he holds it", [&player, hold = state] { return player.IsIn(hold); }});
        player.Steer(0);
        BehaviourTree& runner = *player.Robot().GetBelow<BehaviourTree>(true);
        // The tree is set before the runner is enabled, so that it starts with this one.
        runner.SetTree(*tree);
        runner.SetEnabled(true);
        // From about -4 to beyond 15 is some 19 units, which at speed 8 takes about 2.4 seconds,
        // half the limit.
        player.Wait({"he is there", [&] { return player.Place().x > 15; }}, 5);
    }
}

TEST_CASE("player AI: a tree walks him away from an open board") {
    Player player("tryout/scripted_walk");
    // The board gets a name because OpenPuzzle is given one to find it by.
    Instantiate(*Resources::Load<Template>("Blueprints/Puzzles/LightLine"), {-5, 0}).SetName("Terminal");
    OpenPuzzle(player, "Terminal");
    Messages::Send("MSG_Player_AI_ACTIVATE", 1);
    player.Wait(GivenBack(player));
}

TEST_CASE(
    "player AI: a missing tree leaves him with the player, and a tree may end with him as it left him") {
    Player player("tryout/scripted_walk");
    // The expected line is announced before the message that causes it.
    player.ExpectInLog("Not found tree 999");
    Messages::Send("MSG_Player_AI_ACTIVATE", 999);
    CHECK(!IsDriven(player));
    CHECK(player.Robot().Locks() == Locked::Null);

    Messages::Send("MSG_Player_AI_ACTIVATE", 2);
    player.Wait(0.2f);
    // These checks read what the tree has done to him in its first 0.2 seconds: his place, his
    // hidden model, his skills and his slide speed.
    CHECK(player.Place().x == doctest::Approx(7));
    CHECK(!player.Robot().m_ModelController->Object().IsActive());
    CHECK(player.Robot().IsZephCom(SkillType::Magnetic | SkillType::Exchange));
    CHECK(player.Robot().m_Motor2D->slideSettings.speed == 3);
    player.Wait({"he falls", [&] { return player.IsIn(StateType::FallDown); }});
    player.Wait(GivenBack(player));
    CHECK(player.IsIn(StateType::ParalysisCrawl));
    // Unlike in the first case, a lock remains. Giving him back does not undo what the tree itself
    // has set.
    CHECK(player.Robot().IsLock(Locked::Skill));
}

TEST_CASE("location points: of two with one id the first counts, also when the second goes") {
    TestWorld world;
    // Both points get id 73; they differ in their place and in the id of their AI.
    const auto make = [](float x, int aiId) -> SceneObject& {
        SceneObject& object = SceneObject::Create("Point");
        object.Add<LocationPoint>().Init({{x, 0, 0}, aiId, 73, Util::AIGenre::Player});
        return object;
    };
    SceneObject &first = make(1, 7), &second = make(2, 0);
    world.Step(1);
    CHECK(first.Name() == "PlayerPoint_73");
    CHECK(first.Get<LocationPoint>()->pointIndex == 3);
    // The second point shares its id with the first, so its removal must not take the entry of the
    // first along. The step afterwards lets the destruction take effect.
    Destroy(second);
    world.Step(1);
    CHECK(LocationPointManager::Instance().FindPosById(73).x == 1);
    Destroy(first);
    world.Step(1);
    CHECK(!LocationPointManager::Instance().FindTargetById(73));
}
