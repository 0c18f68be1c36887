/*
 * Runs interpolations, moves, turns and next-frame calls in a test world, frame by frame. Each
 * test starts one or more of them, steps the world and compares the reported progress, the
 * object's place and the number of end calls. Cancelling, killing or losing the owner must leave
 * that number unchanged.
 */
#include "game/foundation/time/TimedMoves.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"

using namespace game;
using namespace game::Util;

namespace {

// One object to move and a counter that every end callback raises, so a test can tell a missing
// end from a repeated one.
struct MovesWorld : TestWorld {
    SceneObject& object = SceneObject::Create("Object");
    Transform& node = object.GetTransform();
    int ends = 0;
    Callback<void()> end = [this] { ++ends; };
};

} // namespace

namespace game {
// A named function in namespace game, because the expected log text quotes it as the origin of the
// failing callback.
static Callback<void(float)> FailingReport() {
    return [](float) { throw Error("no lamp"); };
}
} // namespace game

TEST_CASE("an interpolation reports its progress in late frames, and then its end once") {
    MovesWorld world;
    world.SetFrameTime(0.0625);
    std::vector<float> reports;
    const auto report = [&](float progress) { reports.push_back(progress); };

    SubscriptionGroup lerp = ExtendTool::DoLerp(0.25f, report, world.end);
    CHECK(reports.empty());
    world.Step(3);
    CHECK(world.ends == 0);
    CHECK(lerp.IsActive());
    world.Step(3);
    // 0.25 s in frames of 0.0625 s makes four reports, a quarter apart. The call itself reports
    // nothing.
    CHECK(reports == std::vector<float>{0.25f, 0.5f, 0.75f, 1});
    CHECK(world.ends == 1);
    CHECK(!lerp.IsActive());

    reports.clear();
    ExtendTool::DoLerp(0.15625f, report, world.end); // 2.5 frames
    ExtendTool::DoLerp(
        0, [](float progress) { CHECK(progress == 1); }, world.end);
    // With time standing still only the interpolation of length zero can end; the other one waits
    // until the scale is 1 again.
    Clock::SetTimeScale(0);
    world.Step(2);
    CHECK(world.ends == 2); // one without length needs no time
    Clock::SetTimeScale(1);
    world.Step();
    CHECK(world.ends == 2);
    world.Step(3);
    // Progress is not held at 1: the third frame lies at 3 / 2.5 = 1.2, so a report has to cope
    // with values above 1.
    CHECK(reports.back() == doctest::Approx(1.2f));
    CHECK(world.ends == 3);
}

TEST_CASE("an interpolation ends silently when it is cancelled or its owner is gone") {
    MovesWorld world;
    SubscriptionGroup cancelled = ExtendTool::DoLerp(0.02f, {}, world.end);
    ExtendTool::DoLerp(world.object, 0.02f, {}, world.end);
    cancelled.Cancel();
    DestroyNow(world.object);
    world.Step(3);
    CHECK(world.ends == 0);
}

TEST_CASE("an interpolation whose report fails still ends, and the log says whose it was") {
    MovesWorld world;
    world.ExpectError("a callback of game::FailingReport(): no lamp");
    // An action bound to an object is logged with the object's path, an unbound one only with the
    // function it came from.
    world.ExpectError("/Object: a callback of");
    ExtendTool::DoLerp(0.1f, FailingReport(), world.end);
    ExtendTool::NextFrameAction({world.object, [] { throw Error("no door"); }});
    world.Step(10);
    CHECK(world.ends == 1);
}

TEST_CASE("a move ends where its target was at the call, and a killed one stays where it is") {
    MovesWorld world;
    Transform& target = SceneObject::Create("Target").GetTransform();
    target.SetPosition({4, 2});
    ExtendTool::toMoveDt(world.node, target, 0.1f, world.end);
    // Moving the target now must not matter, since the goal was read when the move began.
    target.SetPosition({9, 9});
    world.Step(6);
    CHECK(world.node.Position() == Vector3(4, 2));
    CHECK(world.ends == 1);

    Transform& child = SceneObject::Create("Child", &world.object).GetTransform();
    const Tween move = ExtendTool::toLocalMoveDtFx(child, {1, 0}, 0.1f, world.end);
    world.Step(2);
    move.Kill();
    const Vector3 place = child.LocalPosition();
    CHECK(place.x > 0);
    CHECK(place.x < 1);
    // Nine more steps would be ample to finish the move, so an unchanged place proves that it is
    // dead.
    world.Step(9);
    CHECK(child.LocalPosition() == place);
    CHECK(world.ends == 1);
}

TEST_CASE("a turn covers a part of what is left in each step and ends exactly at its goal") {
    MovesWorld world;
    const Quaternion goal = Quaternion::Euler(0, 0, 90);
    // Speed 25 times a step of 0.02 s gives one half: 90 degrees left become 45, then 22.5 and so
    // on.
    ExtendTool::SmoothRotate(world.node, goal, 25, world.end, 1, false); // half of it a step
    world.Step();
    CHECK(world.node.EulerAngles().z == doctest::Approx(45));
    world.Step(9);
    CHECK(world.ends == 1);
    // Halving ten times would still leave about 0.09 degrees, so equality shows that the last step
    // sets the goal itself.
    CHECK(world.node.Rotation().z == goal.z);

    SubscriptionGroup turn = ExtendTool::SmoothRotate(world.node, 0, 0, 0, 1, world.end, 1, true);
    turn.Cancel();
    ExtendTool::SmoothRotate(world.node, 0, 0, 0, 50, world.end, 0, true); // all of it in one step
    world.Step();
    // Only the second turn adds an end; the cancelled one must not.
    CHECK(world.ends == 2);
}

TEST_CASE("a call for the next frame comes there, also from inside another one") {
    MovesWorld world;
    // The inner call is registered while the frame's calls are running and so has to wait for the
    // following frame.
    ExtendTool::NextFrameAction([&] { ExtendTool::NextFrameAction(world.end); });
    world.Step();
    CHECK(world.ends == 0);
    world.Step();
    CHECK(world.ends == 1);
}
