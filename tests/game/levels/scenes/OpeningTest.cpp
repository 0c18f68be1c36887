/*
 * Watches a new game's opening from the capsule's ride to the moment the player may steer. The
 * first test measures places and times along the way, the second disturbs it with pauses and a
 * held key, the third quits at several moments and enters again. All of them end in the same
 * check, so whatever happened during the scene, robot, camera and save must come out alike.
 */
#include <doctest/doctest.h>

#include "engine/camera/CameraRig.h"
#include "engine/run/Clock.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/levels/flow/LevelManager.h"
#include "game/ui/windows/UIManager.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;
using doctest::Approx;
using Util::GlobalData;

// Walking and jumping prove that no lock is left on him, and the camera must have followed. The
// height is checked first, before he moves away from where the scene put him.
static void CheckHeIsThePlayers(Player& player) {
    CHECK(player.Place().y == Approx(9.31f).epsilon(0.01));
    player.WalkTo(84);
    player.Jump();
    player.Wait(1);
    CHECK(std::abs(CameraRig::Current()->Place().x - player.Place().x) < 2);
    CHECK(Util::SaveMgr::Instance().Played());
}

TEST_CASE("opening: the capsule is carried, wakes and falls, and the painter lets the robot go in its time") {
    Player player(kNewGame);
    // Counts from the moment of the call, so consecutive calls measure one stretch after the
    // other: painted after 2 seconds, falling 4 later, the hint 2.5 after that.
    const auto secondsUntil = [&](const char* what, const std::function<bool()>& isTrue) {
        const double before = Clock::GameTime();
        player.Wait({what, isTrue});
        return Clock::GameTime() - before;
    };
    const auto isOn = [&](const char* name) {
        // The object is looked up at once and only its state is asked later, so it must already
        // exist when the condition is made, even if it is still inactive.
        return [&object = player.Find(name)] { return object.IsActive(); };
    };
    const auto isOpen = isOn("Steam");
    const Transform& capsule = player.Find("Capsule").GetTransform();
    player.Wait({"it lights up", isOn("BodyLight")});
    CHECK(capsule.Position().y > 23);
    player.Wait({"the close-up has it", [&] { return capsule.Position().x > 66; }});
    const auto inPicture = [&] { return Vector2(capsule.Position()) - CameraRig::Current()->Place(); };
    // The capsule's place relative to the camera is kept at the start of the ride. Any later
    // distance from it means that the two don't move as one, which would be seen as trembling.
    const Vector2 carried = inPicture();
    float judder = 0;
    player.Do("travel", [&] {
        judder = std::max(judder, Distance(inPicture(), carried));
        return capsule.Position().x > 75;
    });
    CHECK(judder < 0.01f);
    player.Wait({"it opens", isOpen});
    CHECK(Distance(capsule.Position(), {77.26f, 20.6f, 0}) < 0.2f);
    CHECK(secondsUntil("he is painted", [&] { return player.Place().y > 15; }) == Approx(2).epsilon(0.03));
    CHECK(secondsUntil("he falls", [&] { return !player.Robot().IsLock(Locked::Physics); }) ==
          Approx(4).epsilon(0.02));
    CHECK(secondsUntil("the hint", isOn("Hint")) == Approx(2.5).epsilon(0.02));
    player.WatchOpening();
    CheckHeIsThePlayers(player);
}

TEST_CASE("opening: pauses and keys all the way through change nothing") {
    Player player(kNewGame, 30);
    player.Hold(Key::A);
    // Every round pauses for 0.7 seconds and plays for 0.9, so the pauses fall at many different
    // points of the scene. The key held all along must not move him either.
    while (!player.Find("Hint").IsActive()) {
        REQUIRE(player.Place().x == Approx(77.26f));
        player.Tap(Key::Escape);
        player.Wait(0.7f);
        REQUIRE(Clock::TimeScale() == 0);
        player.Tap(Key::Escape);
        player.Wait(0.9f);
    }
    player.WatchOpening();
    CheckHeIsThePlayers(player);
}

TEST_CASE("opening: who quits in the middle of it leaves nothing behind, and sees it again") {
    Player player(kNewGame, 30);
    for (const float seconds : {0.2f, 7.0f, 12.2f, 15.0f, 19.0f}) { // waiting, carried, falling, painted, led
        CAPTURE(seconds);
        // Looked up anew in each round, because every entry into the level makes new objects. The
        // old ones must be gone after the quit.
        const Ref<SceneObject> capsule = player.Find("Capsule"), spot = player.Find("Spot");
        player.Wait(seconds);
        LevelManager::Instance().QuitLevel(true);
        player.Do("quit",
                  [] { return LevelManager::Instance().MenuSceneLoaded && !GlobalData().ShowingMask; });
        CHECK(!capsule);
        CHECK(!spot);
        CHECK(!GlobalData().IsInScenario);
        LevelManager::Instance().EnterLevel(true);
        player.Do("enter", [] { return GlobalData().HasInGame; });
        // The level was left before its end, so entering it again has to begin the scene once
        // more.
        CHECK(GlobalData().IsInScenario);
    }
    player.WatchOpening();
    CheckHeIsThePlayers(player);
}
