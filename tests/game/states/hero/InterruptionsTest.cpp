/*
 * Checks that the player gets his robot back after events that break into each other: pauses,
 * falls, restarts, deaths, scenes and jumps. A journey::Player plays the level with keys and
 * waits, while the cases reach past it to the robot and the managers to cause the interruption.
 * The outcome is read from his movement, locks and state, the time scale, the sounds and the hand
 * on the screen.
 */
#include <doctest/doctest.h>

#include <random>

#include "engine/run/Clock.h"
#include "engine/sound/Player.h"
#include "game/characters/hero/ZephrinCharacterController.h"
#include "game/characters/input/PressButton.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/hud/GameUI.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/Player.h"

namespace game {

using journey::Player;

static bool IsPaused() { return GameSystemManager::Instance().IsPause; }

// When no pause is allowed this merely waits 0.1 s, so a caller cannot count on the state having
// changed.
static void TogglePause(Player& player) {
    GameSystemManager& system = GameSystemManager::Instance();
    if (system.CanPause()) system.PauseGame(!system.IsPause, true, true);
    player.Wait(0.1f);
}

TEST_CASE("a pause frees no robot who is knocked down, and holds no other for long, also after a restart") {
    Player player(100201);
    const auto movesAfterPauses = [&] {
        for (int pauses = 0; pauses < 2; ++pauses) { // the second before the first has let go
            TogglePause(player);
            player.Wait(1.5f);
            TogglePause(player);
        }
        const float x = player.Place().x;
        player.Steer(1);
        player.Wait(1);
        player.Steer(0);
        return player.Place().x > x + 0.01f;
    };
    for (const bool isRestarted : {false, true}) {
        if (isRestarted) {
            // One pause and its end, right before the restart, so that anything the end of the
            // pause has yet to do runs into the new start.
            for (int toggles = 0; toggles < 2; ++toggles) TogglePause(player);
            LevelManager::Instance().EnterLevel(false);
            player.AwaitLevel();
        }
        // Fetched anew in each round, as a reference from before the restart may no longer hold.
        auto& robot = static_cast<ZephrinCharacterController&>(player.Robot());
        robot.FallDown();
        player.Expect(!movesAfterPauses(), "he lies still");
        robot.BackToIdle();
        player.Expect(movesAfterPauses(), "he walks");
    }
}

TEST_CASE("after random keys, pauses and deaths in the journey's rooms he is always the player's again") {
    const Key keys[] = {Key::A, Key::D, Key::D, Key::Space, Key::Space};
    for (const int checkPoint : {100102, 100201, 100301}) {
        CAPTURE(checkPoint);
        Player player(checkPoint, 30);
        player.MayDie();
        // Seeded with the checkpoint, so that each run draws the same numbers.
        std::mt19937 dice(checkPoint);
        for (int moves = 0; moves < 300; ++moves) {
            const Key key = keys[dice() % std::size(keys)];
            dice() % 2 ? player.Hold(key) : player.Release(key);
            // A pause ends with a chance of one in two but begins with one in ten, which keeps the
            // pauses short.
            if (dice() % (IsPaused() ? 2 : 10) == 0) TogglePause(player);
            if (dice() % 50 == 0 && !IsPaused()) player.Robot().Die(DieType(dice() % 13));
            player.Wait(float(dice() % 12) / 30);
        }
        // A key still held or a pause still on would keep him from Idle. The 10 s let a last death
        // run its course.
        for (const Key key : keys) player.Release(key);
        if (IsPaused()) TogglePause(player);
        player.Wait(10);
        REQUIRE(!IsPaused());
        CHECK(Clock::TimeScale() == 1);
        CHECK(!Util::GlobalData().ShowingMask);
        CHECK(player.Robot().Locks() == Locked::Null);
        CHECK(player.IsIn(StateType::Idle));
    }
}

static bool AreStepsHeard() {
    bool heard = false;
    // The filter returns false for each voice, so nothing is stopped and Stop merely serves to
    // visit them. A voice that is already stopping counts as silent.
    sound::Player::Current().Stop([&](const sound::Voice& voice) {
        heard |= voice.Name() == "Play_event_zephMove" && !voice.IsStopping();
        return false;
    });
    return heard;
}

TEST_CASE("his footsteps end when a scene stops him a step before a button") {
    int way = 0; // frames until he reaches for it
    {
        Player player("tryout/consoles");
        player.Steer(1);
        // The count goes up at each look that does not find him there yet. Starting from 0 it is
        // not below 0, so it does not end the walk. If the fifth look finds him reaching, way is
        // 4.
        player.Do("reach for it", [&] { return player.IsIn(StateType::PrepareInteract) || ++way < 0; });
    }
    Player player("tryout/consoles");
    player.Steer(1);
    // With way at 4 this ends at the fourth look, one before he would reach for the button.
    player.Do("walk nearly there", [&] { return --way <= 0; });
    CHECK(player.IsIn(StateType::Move));
    CHECK(AreStepsHeard());
    player.Robot().m_StateManager->SwitchState(StateType::Scenario);
    player.Wait(0.5f);
    CHECK(!AreStepsHeard());
}

TEST_CASE("the hand on the screen goes out when he jumps away or dies") {
    Player player("tryout/consoles");
    const SceneObject& hand = UIManager::Instance().GetUI<GameUI>()->interactBtn->Object();
    player.WalkTo({"Button", -0.6f});
    CHECK(hand.IsActive());
    player.Hold(Key::Space);
    player.Do("take off", [&] { return !player.IsOnGround(); });
    player.Wait(0.1f);
    CHECK(!hand.IsActive());
    player.Release(Key::Space);
    // The hand has to be back before he dies, or its absence afterwards would prove nothing.
    player.Wait({"it shows again", [&] { return hand.IsActive(); }}, 2);
    player.MayDie();
    player.Robot().Die(DieType::Press);
    player.Wait(0.1f);
    CHECK(!hand.IsActive());
}

} // namespace game
