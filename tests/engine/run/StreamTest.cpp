/*
 * Subscribes small callbacks to Streams that append letters or count, runs frames with TestWorld
 * and compares the result. A subscription ends with Cancel or, if it was given an owner instead of
 * nullptr, together with that object. Some callbacks cancel and add subscriptions themselves,
 * while the walk over the subscribers is under way.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/run/Stream.h"

using namespace engine;

TEST_CASE("streams call in their place of the frame, as long as owner and subscription last") {
    TestWorld world;
    world.SetFrameTime(0.04);
    SceneObject& owner = SceneObject::Create("Owner");
    std::string events;
    // events is shared by reference, but mark is copied, as the parameter is gone by the time the
    // callback runs.
    const auto note = [&](const char* mark) { return [&events, mark] { events += mark; }; };
    Streams::EveryFrame(owner, note("frame "));
    Streams::EveryLateFrame(nullptr, note("late "));
    const Subscription steps = Streams::EveryStep(owner, note("step "));
    Streams::NextFrame(owner, note("once "));
    world.Step();
    CHECK(std::exchange(events, "") == "step step frame once late ");
    steps.Cancel();
    steps.Cancel();
    world.Step();
    CHECK(std::exchange(events, "") == "frame late ");
    DestroyNow(owner);
    world.Step();
    CHECK(events == "late ");
}

TEST_CASE("during a walk: what is added joins at the next one, what is cancelled is not called any more") {
    TestWorld world;
    world.ExpectError("the bell is broken");
    std::string events;
    Subscription first, last;
    first = Streams::EveryFrame(nullptr, [&] {
        events += "a";
        first.Cancel();
        last.Cancel();
        Streams::EveryFrame(nullptr, [&] { events += "c"; });
    });
    Streams::EveryFrame(nullptr, [&] {
        events += "b";
        throw Error("the bell is broken");
    });
    last = Streams::EveryFrame(nullptr, [&] { events += "x"; });
    world.Step(2);
    // Frame 1 gives a and b, since last is cancelled before its turn; frame 2 gives b and c. The
    // error neither ends its own subscription nor stops the others.
    CHECK(events == "abbc");
}

TEST_CASE("what is to come once comes in a later frame, after its scaled time") {
    TestWorld world;
    SceneObject& owner = SceneObject::Create("Owner");
    int next = 0, after = 0, never = 0;
    Streams::EveryFrame(nullptr, [&, begun = false]() mutable {
        if (std::exchange(begun, true)) return;
        Streams::NextFrame(owner, [&] { next = Clock::FrameNumber(); });
        CallAfter(owner, 0.1f, [&] { after = Clock::FrameNumber(); });
        CallAfter(owner, 0.5f, [&] { ++never; });
    });
    world.Step(10);
    // Asked for in frame 1: the next frame is 2, and 0.1 s at 0.02 s a frame is 5 frames on, thus
    // 6.
    CHECK(next == 2);
    CHECK(after == 6);
    Clock::SetTimeScale(0);
    world.Step(50);
    Clock::SetTimeScale(1);
    DestroyNow(owner);
    world.Step(50);
    // 0.5 s would need 25 frames: the first 10 were too few, the 50 at scale 0 do not count, and
    // then the owner is gone.
    CHECK(never == 0);
}

TEST_CASE("a watch reports the value at once and then each change") {
    TestWorld world;
    int value = 1;
    std::vector<int> reports;
    Streams::Watch(
        nullptr, [&] { return value; }, [&](int now) { reports.push_back(now); });
    world.Step(3);
    value = 2;
    world.Step(3);
    CHECK(reports == std::vector{1, 2});
}

TEST_CASE("groups end together and can be used again") {
    TestWorld world;
    int calls = 0;
    SubscriptionGroup group;
    for (int round = 0; round < 2; ++round) {
        group.Add(Streams::EveryFrame(nullptr, [&] { ++calls; }));
        group.Add(Streams::EveryFrame(nullptr, [&] {
            ++calls;
            group.Cancel();
        }));
        world.Step(3);
        // Both are called in the first frame; Cancel then ends the pair from inside, so the other
        // two frames add nothing.
        CHECK(std::exchange(calls, 0) == 2);
        CHECK(!group.IsActive());
    }
}
