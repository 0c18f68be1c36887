/*
 * Checks moving platforms, lifts, presses and gates: their timing, their reaction to messages and
 * resets, and what they do to things on, under or beside them. The first tests read the deck
 * relative to its motor, so its starting place is zero and arrival can be compared exactly. The
 * later ones compare the heights of loose things with the deck or floor that should bear them.
 * Apart from the updraft, which a player tries out, the worlds are stepped without one.
 */
#include <doctest/doctest.h>

#include "engine/message/Messages.h"
#include "engine/physics/RigidBody.h"
#include "game/mechanisms/derricks/DerrickLiftingPlatform.h"
#include "game/mechanisms/elevators/Elevator.h"
#include "game/mechanisms/elevators/MfElevatorController.h"
#include "game/mechanisms/elevators/TimedLifts.h"
#include "game/mechanisms/platforms/MovePlatformMotor.h"
#include "game/mechanisms/platforms/MovingPlatformArea.h"
#include "tests/journey/Player.h"

using namespace game;
using namespace journey;

// The deck moves below its motor, so its local position tells the way covered. Dropping z allows
// comparison with plain two-dimensional points.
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
    // Fifty steps without leave to go must leave it halfway, where it was stopped, and not at the
    // next point.
    CHECK(tell(false, 50).x == doctest::Approx(1).epsilon(0.05));
    CHECK(tell(true, 50) == Vector2(2, 0));
    // At this pace the deck arrived about 25 steps ago. With these 40 it has stood for some 65,
    // more than the 50 of one rest, so the rest is counted from the message.
    CHECK(tell(true, 40) == Vector2(2, 0)); // one rest of a second, from now
    // Ten steps of the rest are still to run. If the reset left them pending, the deck would set
    // off within the next 100 steps.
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
        // Passing the origin first makes sure that the end found next belongs to a new round and
        // not to the one under way.
        world.RunUntil([&] { return DeckOf(platform) == Vector2(); });
        world.RunUntil([&] { return DeckOf(platform) != Vector2() && !platform.IsMoving(); });
        return DeckOf(platform);
    };
    CHECK(nextEnd() == Vector2(6, 0));
    // The message comes while the deck stands at (6, 0), so it must go back to the origin before
    // it turns to (0, 4).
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
    // The deck goes home at once, but the box must stay at 46 and not be dragged along by that
    // jump.
    CHECK(box.Position().x == doctest::Approx(46).epsilon(0.003));
}

TEST_CASE("platforms: decks that come down pass what lies below, and take it up from the floor") {
    TestWorld world("rooms/pressing_decks");
    auto& cradle = world.Find<DerrickLiftingPlatform>("Cradle");
    const auto move = [&](int stop, int steps) {
        world.Find<Elevator>("Elevator").CallSwitch(stop == 0 ? -1 : 1);
        world.Find<MfElevatorController>("Hoist").MoveToPoint(stop);
        world.Find<ElevatorController>("/ShaftLift/Motor").MoveToOpoint(stop);
        Messages::SendTo(world.Find("/BarBridge/Deck"), "MSG_ACTIVATE", stop == 1);
        Messages::SendTo(world.Find("Platform"), "MSG_ACTIVATE", stop == 1);
        for (int step = 0; step < steps; ++step) {
            // The cradle is driven anew at each step, whereas the others get one order and carry
            // it out by themselves.
            cradle.Change(stop == 0 ? 1.0f : -1.0f, 9);
            world.Step();
        }
    };
    const auto check = [&](const char* deck, const char* thing, float middle) {
        // The middle is the height of a thing's centre above its deck. High lies on top of Low:
        // 0.61 and another 1.22 make 1.83.
        const float top = world.Find(deck).GetBelow<MovingPlatformArea>()->GetTransform().Position().y;
        INFO(std::string(thing));
        CHECK(world.Find(thing).GetTransform().Position().y == doctest::Approx(top + middle).epsilon(0.02));
    };
    const auto checkAll = [&] {
        check("Rail", "BesideWall", 0.61f);
        check("Elevator", "Low", 0.61f);
        check("Elevator", "High", 1.83f);
        check("Hoist", "AtTheEdge", 0.61f);
        check("Platform", "Box", 0.61f);
        check("ShaftLift", "Cube", 0.16f);
        check("BarBridge", "Huge", 0.91f);
        check("Cradle", "Exchanged", 0.61f);
    };
    world.Step();
    move(1, 1);
    check("BarBridge", "OnBridge", 0.61f);
    move(1, 249);
    checkAll();
    // One second in the other direction is enough to show that the things are still borne while
    // the decks are in motion.
    move(0, 50);
    checkAll();
}

TEST_CASE("platforms: presses and closing gates neither lift things nor drive them through the floor") {
    constexpr std::pair<const char*, float> kMiddles[] = {{"InGateway", 0.16f},   {"Pressed", 0.16f},
                                                          {"BesidePress", 0.61f}, {"Hulk", 0.26f},
                                                          {"UnderGate", 0.91f},   {"InDoorway", 0.16f}};
    for (const int framesPerSecond : {30, 60}) {
        TestWorld world("rooms/pressing_decks");
        world.SetFrameTime(1.0 / framesPerSecond);
        for (int frame = 0; frame < 30 * framesPerSecond; ++frame) {
            world.Step();
            for (const auto& [name, middle] : kMiddles) {
                INFO(std::string(name), " at ", framesPerSecond, " frames a second");
                // The check runs in every one of the 900 or 1800 frames, since a thing lifted for
                // a moment may settle again. REQUIRE stops at the first miss instead of reporting
                // each frame after it.
                REQUIRE(world.Find(name).GetTransform().Position().y ==
                        doctest::Approx(middle).epsilon(0.03));
            }
        }
        auto& box = world.Find<RigidBody>("UnderGate");
        for (const float speed : {5.0f, -5.0f}) { // out of the shut gate, and back against it
            for (int frame = 0; frame < framesPerSecond / 2; ++frame) {
                // The speed is set again each frame, because contact with floor and gate would use
                // it up.
                box.SetVelocity({speed, 0});
                world.Step();
            }
        }
        // Pushed back, the box must end against the gate, its centre 0.9 from 30.35, and not
        // inside or beyond it.
        CHECK(box.GetTransform().Position().x == doctest::Approx(30.35f + 0.9f).epsilon(0.005));
    }
}

TEST_CASE("platforms: an updraft lifts the robot while he is in it") {
    Player player("tryout/lifts");
    player.WalkTo({"Updraft", -1.2f});
    player.Do(
        "hover up",
        [&] {
            // He steers right only until he is within 0.4 of the middle, then lets the updraft
            // carry him; the condition steers and reports the height in one.
            player.Steer(player.Place().x < player.XOf("Updraft") - 0.4f ? kRight : 0);
            return player.Place().y > 3.5f;
        },
        3);
    player.WalkTo("Switch");
    player.Wait(0.5f);
    CHECK(player.Place().y < 0.1f);
}
