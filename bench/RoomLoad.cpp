#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>

#include "bench/Bench.h"
#include "engine/base/Application.h"
#include "engine/loop/Frame.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "engine/store/Saves.h"

using namespace engine;

namespace {

// Up to the third frame that shows the room.
std::vector<double> FramesOfLoading(const char* room) {
    Saves::StayInMemory();
    Application::SetSize(320, 180, false);
    Frame::Run(0);
    bool isLoaded = false;
    SceneLoader::LoadAdditive(room, [&](SceneHandle) { isLoaded = true; });
    std::vector<double> frames;
    for (int shown = 0; shown < 3; shown += isLoaded) {
        const double before = bench::BusySeconds();
        Frame::Run(Clock::kStepTime);
        frames.push_back((bench::BusySeconds() - before) * 1e3);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EndRun();
    return frames;
}

} // namespace

// The title's backdrop, with all its pictures new.
BENCHMARK("room_load") {
    Screen::Open(DrawingMode::Memory);
    Resources::SetExactLoads(false);
    // Shaders are compiled at their first use, once for the program; pictures end with each run.
    const double first = std::ranges::max(FramesOfLoading("Menu_Chapter1"));
    std::printf("  %-50s %10.3f ms\n", "the longest frame, with new shaders too", first);
    const std::vector<double> frames = FramesOfLoading("Menu_Chapter1");
    std::printf("  %-50s %10zu\n", "frames", frames.size());
    bench::Limit("the longest frame, in ms", std::ranges::max(frames), 8);
}
