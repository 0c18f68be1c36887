#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "game/mechanisms/platforms/MovePlatformMotor.h"
#include "game/mechanisms/platforms/MovingPlatformArea.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

static Vector2 DeckOf(const MovePlatformMotor& motor) {
    return Vector2(motor.GetBelow<MovingPlatformArea>()->GetTransform().LocalPosition());
}

TEST_CASE(
    "platforms: one goes its way when told, rests at each point, and a reset in a rest keeps it still") {
    TestWorld world("rooms/wired_lifts");
    auto& platform = world.Find<MovePlatformMotor>("Platform");
    const auto tell = [&](bool go, int steps) {
        Messages::SendTo(platform, "MSG_ACTIVATE", go);
        world.Step(steps);
        return DeckOf(platform);
    };
    world.Step();
    CHECK(tell(true, 26).x == doctest::Approx(1).epsilon(0.05));
    CHECK(tell(false, 50).x == doctest::Approx(1).epsilon(0.05));
    CHECK(tell(true, 50) == Vector2(2, 0));
    CHECK(tell(true, 40) == Vector2(2, 0)); // one rest of a second, from now
    platform.ResetState();
    world.Step(100);
    CHECK(DeckOf(platform) == Vector2());
    CHECK(tell(true, 300) == Vector2(2, 2));
}

TEST_CASE(
    "platforms: one with two ways ends its round before it takes the other, and a reset takes that back") {
    TestWorld world("rooms/wired_lifts");
    auto& platform = world.Find<MovePlatformMotor>("ForkPlatform");
    const auto nextEnd = [&] {
        world.RunUntil([&] { return DeckOf(platform) == Vector2(); });
        world.RunUntil([&] { return DeckOf(platform) != Vector2() && !platform.IsMoving(); });
        return DeckOf(platform);
    };
    CHECK(nextEnd() == Vector2(6, 0));
    Messages::SendTo(platform, "MSG_ACTIVATE", false);
    CHECK(nextEnd() == Vector2(0, 4));
    platform.ResetState();
    CHECK(nextEnd() == Vector2(6, 0));
}

TEST_CASE("platforms: a box rides along, but not back with a reset") {
    TestWorld world("rooms/wired_lifts");
    const Transform& box = world.Find("Rider").GetTransform();
    auto& platform = world.Find<MovePlatformMotor>("ForkPlatform");
    world.RunUntil([&] { return DeckOf(platform).x > 5.999f; });
    CHECK(box.Position().x == doctest::Approx(46).epsilon(0.003));
    platform.ResetState();
    world.Step(5);
    CHECK(box.Position().x == doctest::Approx(46).epsilon(0.003));
}

TEST_CASE("platforms: an updraft lifts the robot while he is in it") {
    Player player("tryout/lifts");
    player.WalkTo({"Updraft", -1.2f});
    player.Do(
        "hover up",
        [&] {
            player.Steer(player.Place().x < player.XOf("Updraft") - 0.4f ? kRight : 0);
            return player.Place().y > 3.5f;
        },
        3);
    player.WalkTo("Switch");
    player.Wait(0.5f);
    CHECK(player.Place().y < 0.1f);
}
