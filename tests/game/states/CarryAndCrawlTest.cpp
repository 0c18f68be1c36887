/*
 * Plays the robot through carrying a cube, crawling, hazards and scenes, and checks that he comes
 * out of them with no lock, nothing in hand and his full height. Most tests drive him by keys
 * through the helpers of the journey player; some force a state or a place directly to reach a
 * moment that play would seldom hit. DieAndWalkAgain is the common probe for leftovers, and
 * PlayScene starts a scripted scene of a given length.
 */
#include <doctest/doctest.h>

#include "engine/input/Feed.h"
#include "engine/message/Messages.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/ui/UiRect.h"
#include "game/characters/CharacterData.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/model/SpriteAnimators.h"
#include "game/characters/motor/CharacterBody.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GlobalData.h"
#include "game/interactives/powered/EnergyCube.h"
#include "game/mechanisms/doors/Door.h"
#include "game/mechanisms/switches/Circuit.h"
#include "game/states/hero/ZephScenarioState.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/PlayerAtConsoles.h"
#include "tests/journey/PlayerWithCube.h"

using namespace game;
using namespace journey;

namespace {

Vector3 CubePlace(Player& player) { return player.Find("Cube").GetTransform().Position(); }

void AwaitState(Player& player, StateType state) {
    player.Do(
        "await a state", [&] { return player.IsIn(state); }, 5);
}

// Kills him in whatever state he is, and checks that the revival undoes what that state had taken:
// locks, the thing he holds, and the height of his body. Deaths remain allowed afterwards.
void DieAndWalkAgain(Player& player) {
    player.MayDie();
    player.Robot().Die(DieType::DirArea);
    player.AwaitRevival();
    player.Wait(2);
    CHECK(player.IsIn(StateType::Idle));
    CHECK(player.Robot().Locks() == Locked::Null);
    CHECK(!player.Robot().Data->Visitor);
    CHECK(player.Robot().Get<CharacterBody>()->height == 1.1f);
}

void PlayScene(Player& player, float seconds, bool toIdle, bool toCrawl, Callback<void()> done = {}) {
    // The bag has no names, so the position of a value gives its meaning: the second flag ends the
    // scene in Idle, the third in Crawl, and the number is its length in seconds.
    const Util::BagData bag{{false, toIdle, toCrawl, false}, {int(AnimaStateId::Electring)}, {seconds}, {}};
    player.Robot().Get<ZephrinCharacterController>()->Scenario(ScenarioType::Animators, bag,
                                                               ExpressionId::Fear, done);
}

} // namespace

TEST_CASE("power: the door works once the cube is in its console and the charger was used") {
    Player player("tryout/power", 30);
    const Door& door = player.Find<Door>("Door");
    Take(player, "Cube");
    player.JumpTo(3.5);
    player.Picture("carrying");
    CHECK(Distance(Vector2(CubePlace(player)), player.Place()) < 0.7f);
    PutInto(player, "Console");
    CHECK(CubePlace(player).x == doctest::Approx(player.XOf("Console")));

    player.WalkTo({"Door", -1});
    // The cube alone is not enough; the charger has to be used as well.
    CHECK(!door.IsOpen());
    Press(player, "Charger");
    player.Wait(1);
    player.WalkTo("Door");
    CHECK(door.IsOpen());
    player.WalkTo({"Door", 4.5f});
    CHECK(!door.IsOpen());

    // Takes the cube back out of the console, which must switch the circuit off again.
    Take(player, "Console");
    player.Wait(0.1f);
    CHECK(!player.Find<CircuitMasterSwitch>("Circuit").isSwitch);
    player.WalkTo(1);
    PutDown(player);
    player.Wait(0.5f);
    // Approx scales its tolerance by one plus the value, so this allows about 0.03 x 1.16 = 0.035
    // around the height of a cube lying on the ground.
    CHECK(CubePlace(player).y == doctest::Approx(0.16f).epsilon(0.03));
    Take(player, "Cube");

    player.WalkTo({"Shaft", 2.4f}); // he cannot crawl with it
    player.WalkTo(1);
    // Still holding, so the walk to the shaft has neither started a crawl nor left a lock.
    CHECK(player.IsIn(StateType::Hold));
    CHECK(player.Robot().Locks() == Locked::Null);
}

TEST_CASE("power: who dies with the cube lets it fall, and comes back free") {
    for (const StateType state : {StateType::Take, StateType::Hold, StateType::Put}) {
        Player player("tryout/power");
        StepUpTo(player, "Cube");
        player.Hold(kUseKey);
        AwaitState(player, StateType::Take);
        player.Release(kUseKey);
        // With F down he goes on from Take through Hold to Put, and the wait below stops at the
        // state under test. For Take it is met already, so he dies early in the movement.
        player.Hold(Key::F);
        AwaitState(player, state);
        player.Release(Key::F);
        DieAndWalkAgain(player);
        CHECK(CubePlace(player).y < 0.2f);
        Take(player, "Cube");
    }
}

TEST_CASE("power: a cube that is put down or dropped at a wall stays before it") {
    for (const bool dies : {false, true}) {
        Player player("tryout/power", 30);
        Take(player, "Cube");
        player.Robot().m_Motor2D->Teleport({23, 0});
        // Pressed against the wall for a second, he holds the cube as near to it as he can.
        // Whether put down or dropped, it must come to rest at the same spot and not inside the
        // wall.
        player.Steer(kRight);
        player.Wait(1);
        player.Steer(0);
        dies ? DieAndWalkAgain(player) : PutDown(player);
        player.Wait(1);
        CHECK(Distance(Vector2(CubePlace(player)), {23.84f, 0.16f}) < 0.05f);
    }
}

TEST_CASE("power: with a cube he takes a while to get up from a high fall, and a deadly one kills him") {
    Player player("tryout/power", 30);
    Take(player, "Cube");
    player.Tap(Key::Space);
    player.Robot().m_Motor2D->Teleport({0, 10});
    // Lets him get clear of the ground he jumped from, so that the next wait means the landing.
    player.Wait(0.2f);
    player.Wait({"he lands", [&] { return player.IsOnGround(); }});
    player.Wait(0.1f);
    player.Steer(kRight);
    player.Wait(1);
    // Though steered right for a second he has hardly moved; 0.6 s later he is walking. A drop
    // from 10 costs him this delay, the one from 17 below his life.
    CHECK(player.Place().x < 0.1f);
    player.Wait(0.6f);
    CHECK(player.Place().x > 0.5f);

    player.Steer(0);
    player.MayDie();
    player.Robot().m_Motor2D->Teleport({0, 17});
    player.Wait({"he dies", [&] { return player.Robot().IsDie(); }}, 5);
}

TEST_CASE("power: by touch one button takes the cube, puts it down, and puts it into the console") {
    Player player("tryout/power", 30);
    // Looks up the button's place at the start of the touch, presses for the given time, and then
    // leaves 1.2 s for the action to finish.
    const auto touchFor = [&](float seconds) {
        const Vector2 button =
            UIManager::Instance().GetUI<GameUI>()->interactBtn->Get<UiRect>()->WorldArea().Centre();
        input::Feed(FingerInput{1, Touch::Phase::Began, button});
        player.Wait(seconds);
        input::Feed(FingerInput{1, Touch::Phase::Ended, button});
        player.Wait(1.2f);
    };
    StepUpTo(player, "Cube");
    // Taking needs a long press. The short ones below put the cube down, or into the console when
    // he stands at one.
    touchFor(2);
    CHECK(player.IsIn(StateType::Hold));
    touchFor(0.1f);
    CHECK(!player.Robot().Data->Visitor);

    Take(player, "Cube");
    StepUpTo(player, "Console");
    touchFor(0.1f);
    CHECK(CubePlace(player).x == doctest::Approx(player.XOf("Console")));
}

TEST_CASE("power: a scene that takes him with the cube takes its button off the screen too") {
    Player player("tryout/power", 30);
    const SceneObject& button = UIManager::Instance().GetUI<GameUI>()->interactBtn->Object();
    Take(player, "Cube");
    // Without waiting for it to appear, the last check would also pass for a button that was not
    // shown at all.
    player.Wait({"it shows", [&] { return button.IsActive(); }}, 2);
    player.Robot().m_StateManager->SwitchState(StateType::Scenario);
    player.Wait(0.5f);
    CHECK(!button.IsActive());
}

TEST_CASE("crawling: through the shaft, back, and out of it backwards") {
    Player player("tryout/power");
    CrawlThrough(player, kLeft);
    CHECK(player.Place().x < player.XOf("Shaft") - 2.5f);
    player.Walk(kRight, Until("Shaft"));
    player.Picture("crawling");
    CrawlThrough(player, kLeft);
    CHECK(player.Place().x < player.XOf("Shaft") - 2.5f);
    // He turned right inside the shaft and left it on the left, so facing right still means that
    // he went backwards.
    CHECK(player.Robot().m_Motor2D->IsFacingRight());
    CHECK(player.Robot().Locks() == Locked::Null);
}

// Runs twice: once with a scene that returns him to crawling before he dies, and once, through the
// empty subcase, with the death straight away.
TEST_CASE("crawling: a death or a scene on the way in leaves no lock") {
    Player player("tryout/power");
    player.Steer(kLeft);
    AwaitState(player, StateType::Crawl);
    player.Steer(0);
    SUBCASE("a scene") {
        PlayScene(player, 0.2f, false, true);
        CHECK(!player.Robot().IsLock(Locked::Input));
        AwaitState(player, StateType::Crawl);
        CHECK(player.Robot().m_Animators()->CurStateId() == AnimaStateId::CrawlIdle);
    }
    SUBCASE("at once") {}
    DieAndWalkAgain(player);
}

TEST_CASE("hazards: each state holds him in its way and gives all back") {
    // The flag tells whether steering right moves him in that state.
    const std::pair<StateType, bool> walksRight[] = {{StateType::Catched, false},
                                                     {StateType::PlayerInBirthCabin, false},
                                                     {StateType::DownFlee, true},
                                                     {StateType::ParalysisCrawl, true},
                                                     {StateType::Hide, true}};
    Player player("tryout/power");
    for (const auto& [state, walks] : walksRight) {
        CAPTURE(int(state));
        const float start = player.Place().x;
        player.Robot().m_StateManager->SwitchState(state);
        Messages::Send("MSG_PlAYER_IN_CABIN_ACTIVE");
        player.Steer(kRight);
        player.Wait(0.5f);
        player.Steer(0);
        CHECK((player.Place().x > start + 0.1f) == walks);
        // Walking ends Hide, while the others last until the death.
        CHECK(player.IsIn(state) == (state != StateType::Hide));
        DieAndWalkAgain(player);
    }

    // While the flag is set, steering leads to Shock. The key stays down, so clearing the flag is
    // enough to set him moving.
    player.Robot().isShock = true;
    player.Steer(kLeft);
    player.Wait(0.3f);
    CHECK(player.IsIn(StateType::Shock));
    player.Robot().isShock = false;
    AwaitState(player, StateType::Move);
}

TEST_CASE("scenes: the end of one neither ends the next nor raises the dying") {
    Player player("tryout/power");
    int ends = 0;
    PlayScene(player, 0.5f, true, false);
    player.Wait(0.2f);
    PlayScene(player, 1, true, false, [&] { ++ends; });
    // The first scene would end at 0.5 s, the second, begun at 0.2 s, ends at 1.2 s. At 1.0 s he
    // must still be in it, and at 1.4 s he is idle with one end counted.
    player.Wait(0.8f);
    CHECK(player.IsIn(StateType::Scenario));
    player.Wait(0.4f);
    CHECK(player.IsIn(StateType::Idle));
    CHECK(ends == 1);

    PlayScene(player, 0.3f, false, true, [&] { ++ends; });
    player.Wait(0.1f);
    DieAndWalkAgain(player);
    // The scene's callback still comes once although he died 0.1 s into it, and its end does not
    // disturb the revival.
    CHECK(ends == 2);
}

TEST_CASE("power: the display follows a change of gravity to its end") {
    Player player("tryout/power");
    const TextMesh& number = player.Find<TextMesh>("Display");
    CHECK(number.Text() == "65%");
    Messages::Send("MSG_GRAVITY_CHANGE", true);
    Util::GlobalData().SetGravityPercent(0.99f);
    player.Wait(0.15f);
    CHECK(number.Text() == "99%");
    Util::GlobalData().SetGravityPercent(0);
    Messages::Send("MSG_GRAVITY_CHANGE", false);
    // Read with no wait, so the closing message itself must bring the last value to the display.
    // The percentage is therefore set before it is sent.
    CHECK(number.Text() == "30%");
}
