#define DOCTEST_CONFIG_IMPLEMENT // the walkthroughs are tests too

#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/Bench.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/resource/Resources.h"
#include "engine/run/Clock.h"
#include "game/levels/streaming/SeamlessMapManager.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

constexpr int kFramesPerSecond = 50;                                            // one step a frame
constexpr double kTimesRealTime = 200, kSlowestFrame = 8, kTimesTheTitle = 1.5; // the frame in ms

static void MeasureSteps(int checkPoint, Walkthrough walkthrough) {
    Player player(checkPoint, kFramesPerSecond);
    double seconds = 0, steps = 0;
    player.AfterFrame = [&](double frame) { seconds += frame, ++steps; };
    walkthrough(player);
    std::printf("  %-50s %10.0f, %.0f times real time\n", "steps a second without drawing", steps / seconds,
                steps / seconds / kFramesPerSecond);
    bench::Limit("a step, in ms", seconds / steps * 1e3, 1e3 / kFramesPerSecond / kTimesRealTime);
}

static double DrawingTime(const std::string& what) {
    return bench::Measure(what, [] { Screen::Picture(); });
}

static double TitleDrawingTime() {
    Screen::Open(DrawingMode::Stills);
    double seconds = 0;
    {
        TestWorld world("Menu");
        world.Step(5 * kFramesPerSecond);
        seconds = DrawingTime("drawing the title");
    }
    Screen::Open(DrawingMode::Off);
    return seconds;
}

// With pictures, and with loads that take what they take, as in a window.
static void MeasureStreamingAndDrawing(int checkPoint, Walkthrough walkthrough, double title) {
    Screen::Open(DrawingMode::Stills);
    Player player(checkPoint, kFramesPerSecond);
    const double first = DrawingTime("drawing at the start");
    Resources::SetExactLoads(false);
    double slowest = 0;
    bool wasLoading = false;
    player.AfterFrame = [&](double frame) {
        const bool isLoading = game::SeamlessMapManager::Instance().isLoading();
        if (std::exchange(wasLoading, isLoading) || isLoading) slowest = std::max(slowest, frame);
        if (isLoading) std::this_thread::sleep_for(std::chrono::duration<double>(Clock::kStepTime - frame));
    };
    walkthrough(player);
    if (slowest > 0)
        bench::Limit("the slowest frame while a room streams in, in ms", slowest * 1e3, kSlowestFrame);
    bench::Limit("drawing, in times the title", std::max(first, DrawingTime("drawing at the end")) / title,
                 kTimesTheTitle);
}

BENCHMARK("journey") {
    TestWorld::Fail = [](const std::string& text) { std::printf("  %s\n", text.c_str()); };
    const double title = TitleDrawingTime();
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs()) {
        std::printf(" from checkpoint %d\n", checkPoint);
        MeasureSteps(checkPoint, walkthrough);
        MeasureStreamingAndDrawing(checkPoint, walkthrough, title);
    }
}
