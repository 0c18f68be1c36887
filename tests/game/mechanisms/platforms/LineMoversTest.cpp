/*
 * Drives movers and tracers with fixed steps of 0.02 seconds and checks where they end, how often
 * they call back and that they remove themselves. Plain marker objects serve both as the things
 * moved and as goals or way points. Expected frame counts and distances follow from speed times
 * step length.
 */
#include "game/mechanisms/platforms/LineMovers.h"

#include <doctest/doctest.h>

#include "engine/loop/TestWorld.h"

using namespace game;

namespace line_mover_tests {

using Type = LineMove::MoveType;
using Way = LineMove::MoveWay;

// Creates the marker in the running world, so a TestWorld has to exist before the first call.
Transform& MarkerAt(Vector3 place) {
    Transform& marker = SceneObject::Create("Marker").GetTransform();
    marker.SetPosition(place);
    return marker;
}

TEST_CASE("line mover: it ends exactly on its first goal, calls back once and goes") {
    TestWorld world;
    Transform& thing = MarkerAt({});
    const Ref<LineMove> mover = thing.Object().Add<LineMove>();
    int ends = 0;
    const auto end = [&] { ++ends; };
    int frames = 100;
    // 5 a second is 0.1 a frame, so 10 takes 100 frames. At 150 a frame covers 3, so the fourth is
    // cut short at the goal.
    SUBCASE("uniform") { mover->InitSetting(Vector3(10, 0), 5, end, Type::uniform, 0.01f); }
    SUBCASE("in steps longer than its precision") {
        mover->InitSetting(Vector3(10, 0), 150, end, Type::uniform, 0.01f);
        frames = 4;
    }
    SUBCASE("smooth") {
        // After 9 halvings 0.0195 is left, after 10 only 0.0098, which is below the precision of
        // 0.01.
        mover->InitSetting(Vector3(10, 0), 0.4f, end, Type::smooth, 0.01f); // half of the rest a frame
        frames = 10;
    }
    // A second goal for a mover already under way must be ignored: the thing still ends at 10, not
    // at -3.
    mover->InitSetting(Vector3(-3, 0), 5, end, Type::uniform, 0.01f);
    CHECK(world.RunUntil([&] { return !mover; }) == frames + 1);
    CHECK(thing.Position() == Vector3(10, 0));
    CHECK(ends == 1);
}

TEST_CASE("line mover: paths go round, or back and forth, at the speeds of their way points") {
    struct Case {
        Way way;
        std::vector<int> nodes;
        std::vector<float> speeds; // after each
    };
    // A leg runs at the speed of the point it leads to, except that the one leaving the last point
    // keeps that point's 6. The first arrival reported is point 1, not 0.
    for (const auto& [way, nodes, speeds] :
         {Case{Way::Loop, {1, 2, 0, 1}, {6, 6, 4, 6}}, Case{Way::PingPong, {1, 2, 1, 0}, {6, 6, 2, 4}}}) {
        TestWorld world;
        Transform& thing = MarkerAt({9, 9});
        LineMove& mover = thing.Object().Add<LineMove>();
        int node = -1;
        mover.curNodeCallBack = [&](int reached) { node = reached; };
        mover.InitSetting({MarkerAt({}), MarkerAt({1, 0}), MarkerAt({1, 1})}, {2, 4, 6}, way, Type::uniform,
                          0.01f);
        for (size_t i = 0; i < nodes.size(); ++i) {
            // The copy of node is taken when the condition is made, while node itself is read by
            // reference, so any new arrival ends the run.
            world.RunUntil([&, before = node] { return node != before; });
            CHECK(node == nodes[i]);
            const Vector3 from = thing.Position();
            world.Step();
            CHECK(Distance(from, thing.Position()) == doctest::Approx(speeds[i] * 0.02));
        }
    }
}

TEST_CASE("line mover and tracer: both catch a target that has moved, and a tracer ends with its target") {
    TestWorld world;
    Transform &target = MarkerAt({3, 0}), &doomed = MarkerAt({90, 0});
    int ends = 0;
    const auto end = [&] { ++ends; };
    Transform &chaser = MarkerAt({}), &tracer = MarkerAt({});
    chaser.Object().Add<LineMove>().InitSetting(target, 5, end, 0.1f);
    tracer.Object().Add<TraceMove>().init(target, end);
    MarkerAt({}).Object().Add<TraceMove>().init(doomed, end);
    world.Step(5);
    // The goal moves while both are on their way, so a place remembered from the start would miss
    // it.
    target.SetPosition({-2, 4});
    world.RunUntil([&] { return ends == 2; });
    CHECK(chaser.Position() == target.Position());
    CHECK(Distance(tracer.Position(), target.Position()) < 0.1f);

    DestroyNow(doomed.Object());
    world.Step();
    // A tracer whose target is destroyed still makes its end call, at the next step, and then
    // goes.
    CHECK(ends == 3);
    CHECK(SceneObject::FindAll<TraceMove>().empty());
}

} // namespace line_mover_tests
