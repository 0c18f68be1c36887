/*
 * Runs step queues, timed queues and delayed calls against the frame loop and compares what was
 * heard, in order. In a plain queue a step decides itself when to go on, by calling the
 * continuation it is given; the timed queue does so after a wait. A step that throws stops its
 * queue without the end call.
 */
#include <doctest/doctest.h>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "game/foundation/time/Timer.h"
#include "game/foundation/unused/DelayedCalls.h"
#include "game/foundation/unused/PerformQueue.h"
#include "game/foundation/unused/TimePerformQueue.h"
#include "tests/Heard.h"

using namespace game;
using Continuation = Util::PerformQueue::Continuation;

TEST_CASE("a queue's steps go on when they say so, and then it finishes") {
    TestWorld world;
    {
        Util::PerformQueue queue(Say("end"));
        queue.Add([](Continuation next) { heard += "a", next(); });
        queue.Add([](Continuation next) { heard += "b", Timer::Adds(0.02f, next, true); });
        queue.Add([](Continuation next) { heard += "c", next(); });
        queue.Next();
        // The first step goes on at once, the second hands its continuation to the timer, and so c
        // has to wait.
        CHECK(Taken() == "ab");
    } // the waiting step keeps it
    world.Step();
    CHECK(Taken() == "cend");

    Util::PerformQueue queue(Say("end"));
    queue.Next();
    queue.Next();
    // An empty queue finishes on every Next and not just on the first.
    CHECK(Taken() == "endend");
    queue.Add([](Continuation) { throw Error("it fails"); });
    queue.Add([](Continuation) { heard += "never"; });
    world.ExpectError("it fails");
    queue.Next();
    CHECK(Taken() == "");
    // Over calls the end without running the steps that are left.
    queue.Over();
    CHECK(Taken() == "end");
}

TEST_CASE("a timed queue waits after each action") {
    TestWorld world;
    Util::TimePerformQueue queue(Say("end"));
    queue.Add(0.04f, Say("a"));
    queue.Add(0.02f, Say("b"));
    queue.Next();
    std::string all = Taken();
    for (int i = 0; i < 5; ++i, all += '|' + Taken()) world.Step();
    // At 0.02 s a frame, the wait of 0.04 s after a takes two frames and the one after b a single
    // frame.
    CHECK(all == "a||b|end||");

    queue.Add(0.02f, Say("a"));
    queue.Next();
    queue.Over();
    CHECK(Taken() == "aend");
    world.Step();
    CHECK(Taken() == "end"); // of the wait that was under way

    queue.Add(0, [] { throw Error("it fails"); });
    queue.Add(0, Say("never"));
    world.ExpectError("it fails");
    queue.Next();
    world.Step(2);
    // The failed action starts no wait, so nothing leads on to the next one.
    CHECK(Taken() == "");
}

TEST_CASE("delayed calls come once, with what they were given") {
    constexpr float kFrame = 0.0625f; // s; a power of two, so that sums are exact
    TestWorld world;
    world.SetFrameTime(kFrame);
    SceneObject& object = SceneObject::Create("Object");
    const auto name = [](SceneObject& o) { heard += o.Name(); };
    Util::UtilSys::toDelay(Ref(object), kFrame, name);
    Util::UtilSys::toDelay(
        Ref(object), kFrame, [](int a, std::string b) { heard += std::to_string(a) + b; }, 1, "x");
    Util::UtilSys::toDelay(nullptr, 0, Say("a"));
    Util::UtilSys::toInvoke(Say("b"), 2 * kFrame);
    Timer::Instance().Remove(Util::UtilSys::toInvoke(Say("c"), 2 * kFrame));
    // An empty reference schedules nothing and gives no handle, unlike the nullptr above, which
    // means a call without an owner.
    CHECK(Util::UtilSys::toDelay(Ref<SceneObject>(), 0, name) == nullptr);
    // What the first function returns is handed to the second.
    Util::UtilSys::toDelay(
        nullptr, 3 * kFrame, [] { return 'r'; }, [](char made) { heard += made; });
    std::string all;
    for (int i = 0; i < 3; ++i, all += Taken() + '|') world.Step();
    // The three calls due in the first frame come from the newest to the oldest.
    CHECK(all == "a1xObject|b|r|");
}
