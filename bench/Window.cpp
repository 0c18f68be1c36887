#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <thread>

#include "bench/Bench.h"
#include "bench/Rooms.h"
#include "engine/base/Application.h"
#include "engine/picture/Screen.h"

using namespace engine;

// Of all that a frame does: the room's steps, drawing, and showing it.
struct Speed {
    double frames = 0;  // a second
    double working = 0; // s a frame, of all processors together: the same on a busy machine
};

static Speed Measure(journey::Player& player) {
    using Time = std::chrono::steady_clock;
    constexpr double kTime = 0.7; // s
    Application::SetFrameRate(0);
    Application::SetVSync(false);
    player.World().Step(50); // pictures and, one a frame, shaders at their first use
    const Time::time_point begin = Time::now();
    const std::clock_t worked = std::clock();
    double seconds = 0;
    int frames = 0;
    for (; seconds < kTime; ++frames) {
        player.World().Step();
        seconds = std::chrono::duration<double>(Time::now() - begin).count();
    }
    return {frames / seconds, double(std::clock() - worked) / CLOCKS_PER_SEC / frames};
}

// Each room at its first checkpoint, in a real window of 1280 x 720. For fewer cores:
//     taskset -c 0,1 build/bench window
BENCHMARK("window") {
    try {
        Screen::Open(DrawingMode::Window);
    } catch (const Error& error) {
        std::printf("  left out: %s\n", error.what());
        return;
    }
    double slowest = 1e9;
    for (const auto& [room, legs] : bench::Rooms()) {
        Application::SetSize(1280, 720, false);
        Application::KeepSize();
        Screen::Open(DrawingMode::Stills); // the way into the level need not be seen
        journey::Player player(legs.front().first);
        Screen::Open(DrawingMode::Window);
        const Speed speed = Measure(player);
        std::printf("  room %-45d %10.1f frames a second, %5.1f ms of work each\n", room, speed.frames,
                    speed.working * 1e3);
        slowest = std::min(slowest, speed.frames);
    }
    // Without a graphics card; it tells the cores that taskset leaves.
    const double wanted = std::thread::hardware_concurrency() >= 4 ? 60 : 30;
    bench::Limit("the slowest room's frame, in ms", 1e3 / slowest, 1e3 / wanted);
}
