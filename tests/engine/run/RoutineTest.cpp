/*
 * Runs coroutines and reads the order of events from the text that they append to heard. Taken()
 * hands over that text and empties it, so each check sees what came since the last one. Guards
 * inside the coroutines add a mark when their scope goes, which shows that an ended routine lets
 * go of its locals, whether it finished, was stopped or lost its component. StartRoutine runs the
 * body up to its first wait; after that world.Step moves it on.
 */
#include <doctest/doctest.h>

#include "engine/base/ScopeGuard.h"
#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "tests/Heard.h"

using namespace engine;

namespace {

class Walker : public Component {
    COMPONENT(Walker, Component)
public:
    Routine Blink(int times, std::string mark) {
        // Runs when the body ends and also when the suspended coroutine is destroyed, so a stopped
        // routine leaves its dot too.
        const ScopeGuard end([] { heard += "."; });
        for (int i = 0; i < times; ++i) {
            heard += mark;
            co_await NextFrame();
        }
    }
    Routine Twice(std::string mark) {
        const ScopeGuard end([] { heard += "!"; });
        co_await Blink(2, mark + mark);
        heard += "then ";
        co_await Blink(1, mark);
    }
    Routine After(float seconds) {
        co_await Seconds(seconds);
        heard += "scaled ";
    }
    Routine AfterReal(float seconds) {
        co_await RealSeconds(seconds);
        heard += "real ";
    }
    Routine Places() {
        co_await NextStep();
        heard += Clock::IsInStep() ? "step " : "?";
        co_await EndOfFrame();
        heard += "end ";
    }
    Routine Fail() {
        co_await NextFrame();
        throw Error("the lamp is broken");
    }
    Routine Outlive(Ref<Walker> other) {
        try {
            co_await other->Fail();
        } catch (const Error& error) {
            heard += error.what();
        }
    }
    Routine StopAll() {
        const ScopeGuard end([] { heard += "."; });
        // This ends the very routine that is running; its body carries on to the co_await and is
        // not resumed, so the last line is not reached.
        StopAllRoutines();
        heard += "still here";
        co_await NextFrame();
        heard += "not here";
    }
};
COMPONENT_FIELDS(Walker) {}

Walker& MakeWalker(const char* name = "Walker") { return SceneObject::Create(name).Add<Walker>(); }

} // namespace

TEST_CASE("a routine runs at once to its first wait, and through those that it waits for") {
    TestWorld world;
    Walker& walker = MakeWalker();
    const RoutineHandle handle = walker.StartRoutine(walker.Twice("a"));
    CHECK(Taken() == "aa");
    world.Step(2);
    // The first frame brought the second aa. In the next one Blink's loop ends with a dot, and
    // Twice goes on at once to the next Blink, which marks a and waits.
    CHECK(Taken() == "aa.then a");
    CHECK(!handle.IsDone());
    world.Step();
    CHECK(Taken() == ".!");
    CHECK(handle.IsDone());
}

TEST_CASE("waits end in their place, after whole frames, and scaled ones stand still with time") {
    TestWorld world;
    Walker& walker = MakeWalker();
    walker.StartRoutine(walker.Places());
    world.Step();
    CHECK(Taken() == "step end ");

    struct Case {
        float seconds, scale;
        int scaledFrames, realFrames; // 0: never
    };
    // A frame lasts 0.02 s, so 0.1 s takes 5 frames and 0.11 s is rounded up to 6. At half scale
    // the scaled wait needs 10 and the real one still 5. Even 0 s takes a frame.
    for (const Case& wait : {Case{0, 1, 1, 1}, Case{0.1f, 1, 5, 5}, Case{0.11f, 1, 6, 6},
                             Case{0.1f, 0.5f, 10, 5}, Case{0.1f, 0, 0, 5}}) {
        CAPTURE(wait.seconds);
        CAPTURE(wait.scale);
        Clock::SetTimeScale(wait.scale);
        const RoutineHandle scaled = walker.StartRoutine(walker.After(wait.seconds));
        const RoutineHandle real = walker.StartRoutine(walker.AfterReal(wait.seconds));
        CHECK(world.RunUntil([&] { return real.IsDone(); }) == wait.realFrames);
        // The real wait has used up its frames already, so just the rest is counted here: 10 - 5 =
        // 5 at half scale.
        if (wait.scaledFrames)
            CHECK(world.RunUntil([&] { return scaled.IsDone(); }) == wait.scaledFrames - wait.realFrames);
        else
            world.Step(100);
        CHECK(scaled.IsDone() == (wait.scaledFrames > 0));
        walker.StopAllRoutines();
    }
    Taken();
}

TEST_CASE("what ends a routine lets go of all it holds") {
    TestWorld world;
    Walker& walker = MakeWalker();
    const auto start = [&] {
        const RoutineHandle handle = walker.StartRoutine(walker.Twice("a"));
        CHECK(Taken() == "aa");
        return handle;
    };

    start().Stop();
    // The inner Blink ends before the Twice that awaits it, hence the dot before the exclamation
    // mark.
    CHECK(Taken() == ".!");

    RoutineHandle handle = start();
    walker.SetEnabled(false);
    world.Step();
    CHECK(Taken() == "aa"); // a component that is switched off goes on
    walker.Object().SetActive(false);
    CHECK(Taken() == ".!");
    CHECK(handle.IsDone());
    CHECK(walker.StartRoutine(walker.Twice("a")).IsDone()); // refused
    CHECK(Taken() == "");

    walker.Object().SetActive(true);
    handle = start();
    Destroy(walker);
    CHECK(!handle.IsDone()); // until the frame's end all works
    world.Step();
    CHECK(Taken() == "aa.!");
}

TEST_CASE("a routine that is ended from inside runs on to its next wait") {
    TestWorld world;
    Walker& walker = MakeWalker();
    walker.StartRoutine(walker.StopAll());
    CHECK(Taken() == "still here.");
    world.Step();
    CHECK(Taken() == "");
}

TEST_CASE("a routine ends with the component in whose function it is") {
    TestWorld world;
    Walker& walker = MakeWalker();
    Walker& other = MakeWalker("Other");
    // walker starts it, but the body is a member function of other and uses its this, so it must
    // not outlive other.
    const RoutineHandle handle = walker.StartRoutine(other.Twice("a"));
    Taken();
    DestroyNow(other.Object());
    CHECK(handle.IsDone());
    CHECK(Taken() == ".!");
}

TEST_CASE("an error reaches the routine that waits, else the log") {
    TestWorld world;
    Walker& walker = MakeWalker();
    Walker& other = MakeWalker("Other");
    // The error leaves Fail a frame later and is thrown again at the co_await in Outlive, which
    // catches it.
    walker.StartRoutine(walker.Outlive(other));
    world.Step();
    CHECK(Taken() == "the lamp is broken");

    world.ExpectError("/Walker: Walker::a routine: the lamp is broken");
    const RoutineHandle handle = walker.StartRoutine(walker.Fail());
    walker.StartRoutine(walker.Blink(2, "b"));
    world.Step(2);
    CHECK(handle.IsDone());
    CHECK(Taken() == "bb.");
}

TEST_CASE("a lambda lives as long as its routine, with and without an owner") {
    TestWorld world;
    Walker& walker = MakeWalker();
    const std::string text = "a text too long to be kept inside of a string";
    const auto lambda = [](std::string captured) {
        return [captured]() -> Routine {
            co_await NextFrame();
            heard += captured;
        };
    };
    // The closure is a temporary that dies with this statement, yet the body reads its capture a
    // frame later, so it has to be kept with the routine.
    walker.StartRoutine(lambda(text));
    const RoutineHandle handle = StartFreeRoutine(lambda(text));
    StartFreeRoutine([=]() -> Routine {
        co_await handle;
        heard += ", done";
    });
    world.Step();
    CHECK(Taken() == text + text + ", done");
}
