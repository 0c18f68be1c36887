/*
 * Checks walking and jumping against figures worked out from the level's gravity, and then drives
 * the robot over an obstacle course with random keys. The worlds are built in code from blocks,
 * ground lines and carriers. Keys are pressed and a set number of steps is run, so times and
 * heights can be calculated; PeakOf gives the height of a jump that the tests expect from
 * FlyAndLand.
 */
#include <doctest/doctest.h>

#include <random>

#include "HeroOnFoot.h"
#include "engine/physics/Physics.h"
#include "game/characters/AbilityManager.h"
#include "game/characters/hero/ZephVerticalMove.h"
#include "game/characters/hero/ZephWallAlignment.h"
#include "game/characters/motor/CharacterGraphics.h"
#include "game/characters/states/StateType.h"

namespace game {

using namespace terrain;

namespace {

// Of a throw that moves first and slows down afterwards, in steps.
float PeakOf(float speed, float gravity) {
    // The first term is the height of a smooth throw. Moving at the old speed before slowing down
    // adds half a step's way. With speed 11 and gravity 16 that is 3.78 + 0.11 = 3.89.
    return speed * speed / (2 * gravity) + speed * Clock::kStepTime / 2;
}

Ref<ZephVerticalMove> JumpOf(const HeroOnFoot& world) {
    return world.hero->m_AbilityManager->FinAbility<ZephVerticalMove>(AbilityType::VerticalMove);
}

// Seams, slopes, steps, ceilings, a crevice and moving ground, between two walls at 0 and 70.
void LayObstacleCourse(Vector2 at) {
    // Takes the line by value, because its corners are shifted to the course's origin in place.
    const auto ground = [&](std::vector<Vector2> line) {
        for (Vector2& corner : line) corner += at;
        Ground(line);
    };
    const auto block = [&](Vector2 min, Vector2 max) { Block(at + min, at + max); };
    block({-1, -5}, {0, 40});
    block({70, -5}, {71, 40});
    // Laid in single pieces that meet edge to edge, the floor here and the slope after it, so that
    // he has to cross the seams.
    for (float x = 0; x < 6; ++x) block({x, -1}, {x + 1, 0});
    for (float x = 6; x < 10; ++x) ground({{x, (x - 6) / 2}, {x + 1, (x - 5) / 2}});
    ground({{10, 2},
            {11, 2},
            {12.5f, 0},
            {14, 0},
            {15, 1},
            {16, 0},
            {17, 0.3f},
            {18, 0},
            {19, 0},
            {19.6f, 1.2f},
            {21, 1.2f},
            {21.5f, 0.2f},
            {22, 1.2f},
            {23, 1.2f},
            {23.5f, 0},
            {70, 0}});
    // Four blocks inside one another make stairs of 0.22 each, from 25.5 to 30.7 at the bottom and
    // from 27 to 29.8 at the top.
    for (float step = 1; step <= 4; ++step) block({25 + step * 0.5f, 0}, {31 - step * 0.3f, step * 0.22f});
    block({32, 1.15f}, {34, 1.6f});
    block({35, 0}, {35.1f, 0.6f});
    block({37, 0.6f}, {38, 0.65f});
    Block(at + Vector2(40, 1.5f), at + Vector2(43, 1.8f)).GetTransform().SetEulerAngles({0, 0, -20});
    ground({{45, 0}, {48, 1}, {49, 1}, {49.01f, 0}});
    block({46.5f, 1.9f}, {47.5f, 2.2f});
    Carrier(at + Vector2(52, 0), at + Vector2(54, 0.4f),
            [](float t) { return Vector3(1.2f * std::sin(2 * t), 0); });
    // The offset runs from 0 to 3 and back, as 1.5 - 1.5 cos does, so this ground lifts him and
    // drops away again.
    Carrier(at + Vector2(57, -6), at + Vector2(59, 0),
            [](float t) { return Vector3(0, 1.5f - 1.5f * std::cos(2 * t)); });
    Carrier(at + Vector2(62, -0.5f), at + Vector2(66, 0.2f),
            [](float t) { return Vector3(0, 0, 12 * std::sin(t)); });
}

bool IsInSomething(const CharacterMotor& motor) {
    const CharacterBody& body = motor.Body();
    // A cast of no length asks what overlaps the body now. The box is smaller by 0.001 on each
    // side, so that ground he merely touches does not count.
    return bool(Physics::BoxCast(body.center(), body.boxSize() - Vector2(0.002f, 0.002f), 0, {}, 0,
                                 {Layers::Mask({"Walks", "SceneObject"}), false}));
}

} // namespace

TEST_CASE("the robot walks and jumps as the level's gravity says") {
    for (const float g : {0.0f, 0.5f, 1.0f}) {
        CAPTURE(g);
        HeroOnFoot world(g);
        world.StandOnFloor();
        world.Press(Key::A);
        // One second to get up to speed; the way of the next 50 steps, also one second, is then
        // the speed itself: 3.5, 4.25 and 5.
        world.Step(50);
        const float start = world.Place().x;
        world.Step(50);
        CHECK(start - world.Place().x == doctest::Approx(3.5f + 1.5f * g).epsilon(0.001));
        CHECK(!world.motor->IsFacingRight());
        CHECK(world.hero->m_CharacterGraphics()->GetTransform().LocalScale().x < 0);
        CHECK(world.Shows() == (g == 0 ? AnimaStateId::WalkSlow : AnimaStateId::Walk));

        // Gravity is 16, 21.5 and 27, and the jump starts with what is left of 27: 11, 5.5 and 0.
        // At g = 1 nothing is left, so the jump fails and he stays on the ground.
        const float gravity = 16 + 11 * g;
        world.Press(Key::Space);
        world.Step();
        CHECK(world.IsIn(g < 1 ? StateType::Jump : StateType::JumpFail));
        if (g < 1) CHECK(world.FlyAndLand() == doctest::Approx(PeakOf(27 - gravity, gravity)).epsilon(0.002));
        if (g == 1) CHECK(world.motor->IsGrounded());
    }
}

TEST_CASE("letting go early cuts the jump, but no sooner than after 0.1 s and no later than 0.2 s") {
    const auto cutAfter = [](int steps) { // the speed is halved in the step after these
        const float time = float(steps) * Clock::kStepTime, speed = 11 - 16 * time;
        // The height gained before the cut is the full peak less what would still have come at
        // that speed; then the peak of the halved speed is added. After 5 steps the speed is 9.4:
        // 3.89 - 2.86 + 0.74 = 1.77.
        return PeakOf(11, 16) - PeakOf(speed, 16) + PeakOf(speed / 2, 16);
    };
    // Held for 0 or 2 steps, the jump is cut only after step 5, at 0.1 s. At 8 steps, 0.16 s, it
    // is cut at once; 12 steps are 0.24 s, too late to cut, so he reaches the full peak.
    for (const auto& [held, peak] :
         {std::pair(0, cutAfter(5)), {2, cutAfter(5)}, {8, cutAfter(8)}, {12, PeakOf(11, 16)}}) {
        CAPTURE(held);
        HeroOnFoot world(0);
        world.StandOnFloor();
        world.Press(Key::Space);
        world.Step(held);
        world.Press(Key::Space, false);
        world.Step();
        CHECK(world.FlyAndLand() == doctest::Approx(peak).epsilon(0.002));
    }
}

TEST_CASE("there is one more jump in the air, and a press in the moment of landing is one jump") {
    HeroOnFoot world;
    world.StandOnFloor();
    int onGround = 0, inAir = 0;
    JumpOf(world)->OnGroundedJumpPerformed.Add([&] { ++onGround; });
    JumpOf(world)->OnNotGroundedJumpPerformed.Add([&](int) { ++inAir; });
    // The first tap jumps from the floor, the second in the air, and the third finds no jump left.
    for (int i = 0; i < 3; ++i) {
        world.Tap(Key::Space);
        world.Step(3);
    }
    world.FlyAndLand();
    CHECK(std::pair(onGround, inAir) == std::pair(1, 1));

    // FlyAndLand has just returned, so this tap comes in the moment of landing. It has to count as
    // a new jump from the ground and not as one in the air.
    world.Tap(Key::Space);
    world.Step(2);
    CHECK(world.IsIn(StateType::Jump));
    world.FlyAndLand();
    // Leaves time for a second jump from the same press to show itself before the counts are read.
    world.Step(20);
    CHECK(std::pair(onGround, inAir) == std::pair(2, 1));
}

TEST_CASE("a jump takes the speed of moving ground along") {
    HeroOnFoot world;
    // The offset grows by 2 and 1 a second, so that is the speed of the ground.
    Carrier({-3, -1}, {3, 0}, [](float t) { return Vector3(2 * t, t); });
    world.Start({0, 0.5f});
    world.Step(40);
    world.Press(Key::Space);
    world.Step();
    // The carrier's 1 is added to the jump's own 5.5 and its 2 is kept sideways. Gravity has taken
    // nothing off yet, as the first step moves before it slows down.
    CHECK(Distance(world.motor->Velocity(), {2, 5.5f + 1}) < 0.01f);
}

TEST_CASE("a wall on the alignment's layers becomes his floor") {
    HeroOnFoot world;
    Block({2, 0}, {3, 30}, "SceneObject");
    world.StandOnFloor();
    // The layer has to be named before he gets there; the same wall is no floor for him otherwise.
    world.hero->m_AbilityManager->FinAbility<ZephWallAlignment>(AbilityType::WallAlignment)->wallLayerMask =
        Layers::Mask({"SceneObject"});
    world.Press(Key::D);
    world.Step(100);
    // His up points left, away from the wall's face at x = 2. The key for right, still held, has
    // by now carried him up along it.
    CHECK(Distance(world.motor->Up(), Vector2::Left) < 0.001f);
    CHECK(world.motor->IsGrounded());
    CHECK(world.Place().x == doctest::Approx(2));
    CHECK(world.Place().y > 5);
}

TEST_CASE("minutes of random keys on an obstacle course: he never sinks in, shakes or sticks") {
    // The second run has other dice and lies 1500 to the right and 300 up, where neighbouring
    // floats are about 0.0001 apart and rounding weighs more.
    for (const auto& [seed, origin] : {std::pair(1u, Vector2(0, 0)), {2u, Vector2(1500, 300)}}) {
        HeroOnFoot world;
        LayObstacleCourse(origin);
        world.Start(origin + Vector2(1, 0));
        std::mt19937 dice(seed);
        // Beyond 50 the carriers move him, so his going to and fro there says nothing about his
        // own steadiness.
        const auto isMovedByOthers = [&] { return world.Place().x - origin.x > 50; };
        const auto play = [&](int steps) {
            for (int i = 0; i < steps; ++i) {
                const Vector2 before = world.Place();
                world.Step();
                // Up to 0.45 in a step is 22.5 a second; anything further is taken for a jerk, and
                // fails with both places in the message.
                if (!IsInSomething(*world.motor) && Distance(before, world.Place()) < 0.45f) continue;
                FAIL("from ", before.x, ", ", before.y, " to ", world.Place().x, ", ", world.Place().y);
            }
        };
        for (int round = 0; round < 45; ++round) {
            CAPTURE(seed);
            CAPTURE(round);
            // Drops him in from 3.2 above, somewhere between 0.5 and 69.4, which is inside the
            // walls at 0 and 70.
            world.motor->ResetDynamicGroundInfo(origin + Vector2(0.5f + float(dice() % 690) / 10, 3.2f));
            for (int move = 0; move < 12; ++move) {
                // Each key is down with a chance of two in five, so he may also hold left and
                // right together. The seed is fixed, so a failing round can be repeated.
                for (const Key key : {Key::A, Key::D, Key::Space}) world.Press(key, dice() % 5 < 2);
                play(1 + int(dice() % 25));
            }
            // With the keys left as they are he either travels or stands: he does not go to and fro.
            world.Press(Key::Space, false);
            // 1.2 s to finish his jump and settle before his turns are counted.
            play(60);
            int turns = 0;
            for (float last = 0, i = 0; i < 15 && !isMovedByOthers(); ++i) {
                const float x = world.Place().x;
                play(1);
                const float way = world.Place().x - x;
                // A turn is a change of sign between two ways. Ways under 0.001 are skipped and do
                // not overwrite the last one, so a short stop between them does not hide a turn.
                // The first way meets 0 and cannot count.
                if (std::abs(way) > 0.001f && std::exchange(last, way) * way < 0) ++turns;
            }
            CAPTURE(world.Place().x);
            REQUIRE(turns <= 2);

            // And wherever he is, he can get away.
            const Vector2 rest = world.Place();
            float furthest = 0;
            for (const Key key : {Key::A, Key::D}) {
                // Sets all three keys, so the one for the other direction is surely up and Space
                // is held.
                for (const Key each : {Key::A, Key::D, Key::Space})
                    world.Press(each, each == key || each == Key::Space);
                play(15);
                // Only the better of the two directions counts, since a wall may block one of
                // them.
                furthest = std::max(furthest, Distance(rest, world.Place()));
            }
            REQUIRE(furthest > 0.3f);
        }
    }
}

} // namespace game
