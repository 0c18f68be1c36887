/*
 * Counts physics steps against frames to check how Clock turns frame time into steps of 0.02 s.
 * TestWorld sets the length of a frame, and callbacks from Streams record what the clock says
 * inside a step and inside a frame. The steps due in a frame run before its EveryFrame callbacks.
 */
#include <doctest/doctest.h>

#include <limits>

#include "engine/base/Error.h"
#include "engine/loop/TestWorld.h"
#include "engine/run/Clock.h"
#include "engine/run/Stream.h"

using namespace engine;

TEST_CASE("physics steps follow scaled time without a rest") {
    struct Case {
        double frameTime;
        float scale;
        int frames, steps;
    };
    // Steps are scaled time divided by 0.02: 600 frames of 1/60 s make 10 s and so 500 steps. A
    // frame of 3 s yields just 5, and a negative one none.
    for (const Case& run : {Case{0.02, 1, 180'000, 180'000}, // an hour
                            Case{1.0 / 60, 1, 600, 500}, Case{0.02, 0.5f, 100, 50}, Case{0.02, 2, 10, 20},
                            Case{0.02, 0, 10, 0}, Case{3, 1, 2, 10}, Case{-1, 1, 5, 0}}) {
        CAPTURE(run.frameTime);
        CAPTURE(run.scale);
        TestWorld world;
        world.SetFrameTime(run.frameTime);
        Clock::SetTimeScale(run.scale);
        int steps = 0, unequalFrames = 0, before = 0;
        Streams::EveryStep(nullptr, [&] { ++steps; });
        // exchange returns the step count as of the frame before, so this counts frames that did
        // not have exactly one step.
        Streams::EveryFrame(nullptr, [&] { unequalFrames += std::exchange(before, steps) + 1 != steps; });
        world.Step(run.frames);
        CHECK(steps == run.steps);
        if (run.frames == run.steps) CHECK(unequalFrames == 0);
        CHECK(Clock::GameTime() == doctest::Approx(run.steps * 0.02));
    }
}

TEST_CASE("inside a step the time is its own, and a stop inside one drops the steps still due") {
    TestWorld world;
    world.SetFrameTime(0.06);
    std::vector<double> times;
    Streams::EveryStep(nullptr, [&] {
        CHECK(Clock::FrameTime() == 0.02f);
        times.push_back(Clock::GameTime());
        if (times.size() == 5) Clock::SetTimeScale(0);
    });
    float frameTime = 0;
    Streams::EveryFrame(nullptr, [&] { frameTime = Clock::FrameTime(); });
    world.Step();
    CHECK(frameTime == 0.06f);
    // The first frame took steps 1 to 3. The next takes 4 and 5, and the stop drops the sixth; the
    // 8 at the end shows that it is not made up for.
    world.Step(3);
    CHECK(frameTime == 0);
    CHECK(times == std::vector{0.02, 0.04, 0.06, 0.08, 0.1});
    CHECK(Clock::RealTime() == doctest::Approx(0.24));
    Clock::SetTimeScale(1);
    world.Step();
    CHECK(times.size() == 8);
}

TEST_CASE("a time scale that is negative or no number is refused") {
    TestWorld world;
    for (const float scale : {-1.0f, std::numeric_limits<float>::quiet_NaN()})
        CHECK_THROWS_AS(Clock::SetTimeScale(scale), Error);
    CHECK(Clock::TimeScale() == 1);
    CHECK(Clock::RealStepTime() == 0.02f);
}
