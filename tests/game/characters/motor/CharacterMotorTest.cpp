/*
 * Drives a CharacterMotor over ground built in each test and checks where it comes to stand, how
 * fast it goes and which states it reports. Walker subscribes Advance to the fixed update, so
 * every world step feeds walking speed, jump and gravity to the motor and then moves it. A test
 * first builds its ground, then lands the walker, sets walk or jump and steps the world. Distances
 * follow from 50 steps to the second: at speed 5 a step covers 0.1 units.
 */
#include "game/characters/motor/CharacterMotor.h"

#include <doctest/doctest.h>

#include "Terrain.h"
#include "engine/loop/TestWorld.h"
#include "engine/resource/Resources.h"

namespace game {

using namespace terrain;

namespace {

// doctest multiplies epsilon by the scale plus the larger magnitude, so the tolerance is nearly
// absolute: 0.002 around 0, where a purely relative one would vanish, and 0.0021 around 10.
auto Near(float value) { return doctest::Approx(value).epsilon(0.00001).scale(200); } // within 0.002

// A body of the robot's size with nothing but a motor, a walking speed and gravity.
struct Walker : TestWorld {
    // Walker is made before any Carrier, so by the reverse call order the carriers get their new
    // places first, and Advance then moves the motor within the same step.
    Walker() {
        Timer::Instance().Fupdata.Add([this] { Advance(); });
    } // the first in is called last
    void Start(Vector2 place) {
        SceneObject& object = SceneObject::Create("Walker");
        object.GetTransform().SetPosition(place);
        object.Add<CharacterBody2D>([](CharacterBody2D& body) { body.SetCharacterSize(0.4f, 1.1f); });
        motor = object.Add<CharacterMotor>();
        // The profile has to be in place before Init, because a motor without one reports an error
        // and stays where it is, as the last test shows.
        motor->layerMaskSettings.profile =
            Resources::Load<CharacterMotorLayersProfile>("Character/Profiles/HeroLayers");
        motor->Init();
    }
    void Land(Vector2 place) {
        Start(place);
        RunUntil([&] { return motor->IsGrounded(); });
    }
    // The order matters: walking speed first, then the jump while the ground is still known, then
    // gravity if the body has left it, and the move last. A jump of 10 thus starts its first step
    // at 10 - 20 * 0.02 = 9.6.
    void Advance() {
        if (rests) return;
        motor->SetVelocityX(walk);
        // The exchange uses a jump up, so it fires once; in later grounded steps it writes 0 and
        // clears what speed the fall has left.
        if (motor->IsGrounded()) motor->SetVelocityY(std::exchange(jump, 0.0f));
        // Leaving the ground state here lets gravity act in the very step of the jump.
        if (motor->IsGrounded() && motor->Velocity().y > 0) motor->ForceNotGroundedState();
        if (!motor->IsGrounded()) motor->AddVelocityY(-20 * Clock::kStepTime);
        motor->UpdateBehaviour(Clock::kStepTime);
    }
    Vector2 Place() const { return Vector2(motor->Position()); }
    // How far it strays in the next second.
    float Unrest() {
        const Vector2 start = Place();
        float furthest = 0;
        // Takes the furthest distance and not the last, so that trembling around the start counts
        // too. The step runs after each measurement.
        for (int i = 0; i < 50; ++i, Step()) furthest = std::max(furthest, Distance(start, Place()));
        return furthest;
    }

    Ref<CharacterMotor> motor;
    float walk = 0, jump = 0;
    // While set, the motor is not updated at all, though the world and its carriers go on.
    bool rests = false;
};

} // namespace

TEST_CASE("a walker keeps its pace and its footing over seams and up and down all walkable slopes") {
    for (const float degrees : {0.0f, 5.0f, 30.0f, 55.0f, -5.0f, -30.0f, -55.0f})
        for (const float side : {1.0f, -1.0f}) {
            CAPTURE(degrees);
            CAPTURE(side);
            Walker walker;
            // Each unit of ground is a collider of its own, so the walker crosses a seam at every
            // whole x. The 80 steps of 0.1 keep it within the 10 units on either side.
            for (float x = -10; x < 10; ++x) Ground({{x, Rise(degrees, x)}, {x + 1, Rise(degrees, x + 1)}});
            walker.Land({0, 1});
            CHECK(walker.Unrest() < 0.0001f);
            walker.walk = 5 * side;
            for (int i = 0; i < 80; ++i) {
                const Vector2 before = walker.Place();
                walker.Step();
                REQUIRE(walker.motor->IsOnStableGround());
                // The pace is measured along the slope: at 55 degrees the same 0.1 is only about
                // 0.057 sideways.
                REQUIRE(Distance(before, walker.Place()) == Near(0.1f));
            }
        }
}

TEST_CASE("what stops a walker stops it dead, from either side, and the rest it passes") {
    struct Case {
        const char* what;
        std::function<void(float)> build; // at 2 units to this side
        // Where the walker's middle halts: a face at 2 less half its width of 0.4 gives 1.8. Empty
        // means that it gets past.
        std::optional<float> stop;
    };
    const auto block = [](float low, float high) {
        return [=](float side) { Block({side * 2.5f - 0.5f, low}, {side * 2.5f + 0.5f, high}); };
    };
    const auto ramp = [](float degrees) {
        // Hands back the ground so that a case can still move it. The points are swapped on the
        // left side because Ground needs its line from left to right.
        return [=](float side) -> SceneObject& {
            const Vector2 foot(side * 2, 0), top(side * 3, Rise(degrees, 1));
            return Ground(side > 0 ? std::vector{foot, top} : std::vector{top, foot});
        };
    };
    // The heights lie close around the limits: a step of 0.24 is climbed and one of 0.26 is not,
    // and a body 1.1 high fits under 1.11. Under the ceiling at 1.2 the step of 0.2 would need 0.2
    // + 1.1 = 1.3.
    const Case cases[] = {
        {"a wall", block(0, 3), 1.8f},
        {"a step that is too high", block(0, 0.26f), 1.8f},
        {"a low step", block(0, 0.24f), {}},
        {"a thin bar", block(0.5f, 0.55f), 1.8f},
        {"a ceiling that is too low", block(1.05f, 3), 1.8f},
        {"a ceiling that just fits", block(1.11f, 3), {}},
        {"a low step under a ceiling", [&](float side) { block(0, 0.2f)(side), block(1.2f, 3)(side); }, 1.8f},
        {"a steep slope", ramp(60), 1.82f},
        {"a steep slope that begins on a step",
         [&](float side) {
             // A lifted ramp shows an upright face of 0.2, which alone would be low enough to
             // climb, but the slope above it gives no footing.
             ramp(60)(side).GetTransform().Translate({0, 0.2f});
         },
         1.8f},
        {"a very steep slope", ramp(80), 1.82f},
    };
    for (const Case& one : cases)
        for (const float side : {1.0f, -1.0f}) {
            CAPTURE(std::string(one.what));
            CAPTURE(side);
            Walker walker;
            Ground({{-20, 0}, {20, 0}});
            one.build(side);
            walker.Land({0, 0});
            walker.walk = 4.25f * side;
            walker.Step(50);
            CHECK(!walker.motor->IsCrushed());
            if (!one.stop) {
                // The obstacle ends at 3, so a full second at full pace puts the walker beyond it.
                CHECK(walker.Place().x == Near(4.25f * side));
                continue;
            }
            CHECK(std::abs(walker.Place().x - *one.stop * side) < 0.085f); // one step
            CHECK(walker.Place().y == Near(0));
            CHECK(walker.Unrest() < 0.0005f);
        }
}

TEST_CASE("on a steep slope it slides, whatever it wants, and comes to rest at the foot") {
    const float top = Rise(62, 4);
    for (const Vector2 foot : {Vector2(9, 0), Vector2(8, top), Vector2(4, 9)}) { // floor, crevice, wall
        CAPTURE(foot.x);
        Walker walker;
        // The slope falls to the right down to x = 4. The third point then makes a flat floor, an
        // equally steep slope facing it, or an upright wall.
        Ground({{0, top}, {4, 0}, foot, foot + Vector2::Right});
        walker.Land({1, top});
        walker.walk = -5;
        walker.Step();
        CHECK(walker.motor->IsSliding());
        // Walking at -5 is uphill, yet the speed points downhill. At 62 degrees it is 7 * (0.5 +
        // 0.5 * 7 / 35) = 4.2, growing from half at 55 degrees to the full 7 at 90.
        CHECK(walker.motor->Velocity().x == Near(7 * (0.5f + 0.5f * (62 - 55) / (90 - 55))));
        walker.walk = 0;
        // In the crevice both sides are too steep to stand on, and still the motor has to find
        // stable ground there.
        walker.RunUntil([&] { return walker.motor->IsOnStableGround(); });
        walker.Step(10);
        CHECK(walker.Unrest() < 0.0005f);
        CHECK(walker.motor->IsOnStableGround());
    }
}

TEST_CASE("put into a steep slope by others, it slides down from there too") {
    const float top = Rise(62, 4);
    for (const float depth : {0.01f, 0.3f}) {
        CAPTURE(depth);
        Walker walker;
        Ground({{0, top}, {4, 0}, {9, 0}});
        walker.Land({7, 0.1f});
        // At x = 2 the slope is top / 2 high, so the feet start out inside the ground by the given
        // depth.
        walker.motor->Teleport({2, top / 2 - depth, 0});
        walker.Step(150);
        CHECK(walker.Place().y == Near(0));
    }
}

TEST_CASE("it jumps up through a one-way platform, lands on it, and bumps its head on a ceiling") {
    Walker walker;
    Ground({{-5, 0}, {5, 0}});
    Block({-1, 1.3f}, {1, 1.5f}, "Platform");
    Block({-1, 3}, {1, 4});
    walker.Land({0, 0});
    int bumps = 0;
    walker.motor->OnHeadCollision.Add([&] { ++bumps; });
    // Without a ceiling this would rise about 10 * 10 / (2 * 20) = 2.5, enough to pass the
    // platform and reach the ceiling.
    walker.jump = 10;
    walker.RunUntil([&] { return walker.motor->IsHead(); });
    CHECK(bumps == 1);
    // The ceiling at 3 less the height of 1.1. From there to the platform's top at 1.5 the drop is
    // 0.4.
    CHECK(walker.Place().y == Near(1.9f));
    walker.RunUntil([&] { return walker.motor->IsGrounding(); });
    CHECK(walker.Place().y == Near(1.5f));
    CHECK(walker.motor->airDropHeight == Near(0.4f));

    walker.jump = 3; // at once: the landing does not last through the next flight
    walker.Step();
    CHECK(!walker.motor->IsGrounding());
}

TEST_CASE("moving ground carries it, and what is flush with the floor does too") {
    const std::function<Vector3(float)> ways[] = {
        [](float t) { return Vector3(2 * t, 0); },
        [](float t) { return Vector3(-t, 6 * t); },
        [](float t) { return Vector3(t, -6 * t); },
        [](float t) { return Vector3(0, 0, 15 * t); },
    };
    for (const auto& way : ways) {
        Walker walker;
        Block({-5, -1}, {-2, 0});
        // A start far in the future holds the carrier still, since the time passed is cut off at
        // 0, until the walker stands on it.
        float start = 1e9f;
        const Transform& carrier =
            Carrier({-2, -1}, {2, 0}, [&](float t) { return way(std::max(0.0f, t - start)); }).GetTransform();
        walker.Land({-3, 0});
        walker.walk = 4;
        // One second at 4 takes it from -3 over the seam at -2 to x = 1 on the carrier.
        walker.Step(50);
        walker.walk = 0;
        REQUIRE(walker.motor->IsOnDynamicGround());
        start = float(Clock::GameTime());
        for (int i = 0; i < 50; ++i) {
            walker.Step();
            REQUIRE(walker.motor->IsGrounded());
        }
        // The carrier's middle began at (0, -0.5), so a walker at (1, 0) is at (1, 0.5) in its
        // space and has to stay there while it moves and turns.
        CHECK(Distance(Vector2(carrier.ToLocal(walker.Place())), {1, 0.5f}) < 0.15f);
        CHECK(walker.motor->Up() == Vector2::Up);
    }
}

TEST_CASE("taken off moving ground and set down later, it stays there, however far that ground has gone") {
    Walker walker;
    Block({-9, -1}, {-2, 0});
    Carrier({-2, -1}, {2, 0}, [](float t) { return Vector3(t, 0); });
    walker.Land({1, 0.5f});
    walker.Step(5);
    REQUIRE(walker.motor->IsOnDynamicGround());
    walker.rests = true;
    // The carrier goes 3 units on in this time; none of that may be added to the walker's place
    // once the motor runs again.
    walker.Step(150);
    walker.motor->Teleport({-5, 2});
    walker.rests = false;
    walker.Step(50);
    CHECK(Distance(walker.Place(), {-5, 0}) < 0.1f);
}

TEST_CASE("a wall that comes shoves it back though it walks against it, and a press crushes it once") {
    Walker walker;
    Ground({{-20, 0}, {20, 0}});
    Carrier({1, 0}, {2, 3}, [](float t) { return Vector3(-3 * std::min(t, 1.0f), 0); });
    // The press comes down to 4 - 3.2 = 0.8, lower than the walker's 1.1, but only after the wall
    // has stopped at 1 second.
    Carrier({-5, 4}, {0, 5}, [](float t) { return Vector3(0, -std::min(t, 3.2f)); });
    walker.Land({0, 0});
    int crushes = 0;
    walker.motor->OnCrushedCollision.Add([&] { ++crushes; });
    walker.walk = 5;
    walker.Step(40);
    // The wall's face less half the walker's width. This holds only during the first second, while
    // the wall still moves.
    CHECK(walker.Place().x == Near(1 - 3 * float(Clock::GameTime()) - 0.2f));
    CHECK(crushes == 0);
    walker.Step(140);
    CHECK(walker.motor->IsCrushed());
    // The walker stays crushed for many steps, but the event comes only on the first.
    CHECK(crushes == 1);
}

TEST_CASE("what falls past it beside a wall presses it neither into the wall nor through the floor") {
    for (const float gap : {0.3f, 0.33f, 0.35f, 0.37f})
        for (const float height : {0.0f, 0.3f, 0.8f, 1.5f, 2.5f}) {
            CAPTURE(gap);
            CAPTURE(height);
            Walker walker;
            Ground({{-5, 0}, {10, 0}});
            Block({-5, 0}, {0, 20});
            // The walker fills 0 to 0.4 beside the wall, so the falling block overlaps it by 0.03
            // to 0.1 and runs on through the floor.
            Carrier({gap, 5}, {gap + 1.2f, 6.2f}, [](float t) { return Vector3(0, -12 * t); });
            // Start does not wait for a landing, so from the greater heights the block meets the
            // walker in the air.
            walker.Start({0.2f, height});
            walker.Step(100);
            CHECK(walker.Place().x > 0.1f);
            CHECK(walker.Place().y == Near(0));
        }
}

TEST_CASE("a body that leans with the ground does so on a slope, and is upright again in the air") {
    Walker walker;
    Ground({{-5, 0}, {1, 0}, {11, Rise(30, 10)}});
    walker.Land({0, 0});
    walker.motor->groundAlignmentSettings.isEnabled = true;
    walker.walk = 4;
    walker.Step(50);
    // The angle is positive where the ground rises to the right; the slide in the next test falls
    // that way and gives -60.
    CHECK(SignedAngle(Vector2::Up, walker.motor->Up()) == doctest::Approx(30).epsilon(0.01));
    CHECK(walker.Place().y == Near(Rise(30, walker.Place().x - 1)));
    walker.jump = 8;
    walker.Step(2);
    CHECK(walker.motor->Up() == Vector2::Up);
}

TEST_CASE("a body that leans with the ground lies along a slide, and stands up at its foot") {
    Walker walker;
    Ground({{0, Rise(60, 4)}, {4, 0}, {20, 0}});
    walker.Land({1, 7});
    walker.motor->groundAlignmentSettings.isEnabled = true;
    walker.Step(20);
    CHECK(walker.motor->IsSliding());
    CHECK(SignedAngle(Vector2::Up, walker.motor->Up()) == doctest::Approx(-60).epsilon(0.01));
    walker.RunUntil([&] { return walker.motor->IsOnStableGround(); });
    walker.walk = 4;
    // Takes it 2.4 units away from the foot, so that the lean is measured on flat ground alone.
    walker.Step(30);
    CHECK(Angle(Vector2::Up, walker.motor->Up()) < 0.1f);
    CHECK(walker.Place().y == Near(0));
}

TEST_CASE("a motor without layers says so and never moves") {
    TestWorld world;
    world.ExpectError("Missing layerMask settings profile!");
    // Built without Walker, which would load a profile. At this speed a single update would
    // otherwise move it by 0.1 on both axes.
    CharacterMotor& motor = SceneObject::Create("Lost").Add<CharacterMotor>();
    motor.Init();
    motor.SetVelocity({5, 5});
    motor.UpdateBehaviour(Clock::kStepTime);
    CHECK(motor.GetTransform().Position() == Vector3::Zero);
}

} // namespace game
