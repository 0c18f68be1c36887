/*
 * Adds up the time of a start in parts that follow each other, and limits the sum. It begins with
 * the processor time used before main and goes on with a steady clock, where each call of end
 * covers all that ran since the call before. The start scene runs frame by frame until UIRoot
 * exists, and only then is BeginUI loaded and drawn.
 */
#include <chrono>
#include <cstdio>

#include "bench/Bench.h"
#include "engine/loop/Frame.h"
#include "engine/picture/Screen.h"
#include "engine/picture/images/Image.h"
#include "engine/resource/SceneLoader.h"
#include "engine/run/Clock.h"
#include "engine/store/Saves.h"
#include "game/frame/tables/DataTablesManager.h"
#include "game/ui/windows/UIManager.h"

using namespace engine;

// From the start of the program to the first picture of the start screen, without the logos before it.
BENCHMARK("start") {
    using Time = std::chrono::steady_clock;
    double all = bench::SecondsBeforeMain();
    Time::time_point last = Time::now();
    const auto print = [](const char* part, double seconds) {
        std::printf("  %-50s %10.3f ms\n", part, seconds * 1e3);
    };
    const auto end = [&](const char* part) {
        const double seconds = std::chrono::duration<double>(Time::now() - last).count();
        print(part, seconds);
        all += seconds;
        // Read anew after printing, so that the printing counts for no part.
        last = Time::now();
    };

    print("the program itself", all);
    Saves::StayInMemory();
    Screen::Open(DrawingMode::Memory);
    Frame::Run(0);
    end("engine");
    game::DataTablesManager::Init();
    end("tables");
    SceneLoader::Load("Start");
    while (!game::UIManager::UIRoot) Frame::Run(Clock::kStepTime);
    end("resources");
    game::UIManager::Instance().LoadUI("BeginUI");
    Frame::Run(Clock::kStepTime);
    Screen::Picture();
    end("pictures");
    bench::Limit("all of it, in seconds", all, 4);
    EndRun();
    Screen::Open(DrawingMode::Off);
}
