#include <unistd.h>

#include <cstdio>
#include <fstream>

#include "bench/Bench.h"
#include "bench/Rooms.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Shader.h"
#include "engine/picture/images/Image.h"

using namespace journey;

constexpr int kFramesPerSecond = 30, kLastLeg = 700401; // what follows is her scene
constexpr double kMostGrowth = 1.85;                    // 1.9 if the pictures of memories stay

static double Megabytes() {
    long whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

// All chapters in one evening: what earlier rooms needed is gone.
BENCHMARK("memory") {
    Screen::Open(DrawingMode::Stills);
    for (const std::string& shader : Shader::Names())
        Shader::ProgramOf(shader); // as a window's first frames do
    Player player(kNewGame, kFramesPerSecond);
    player.AfterFrame = [&](double) {
        if (player.Frame() % (3 * kFramesPerSecond) == 0)
            Screen::Picture(); // brings what is seen into memory
    };
    player.WatchOpening();
    double first = 0, last = 0;
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs()) {
        if (checkPoint > kLastLeg) break;
        walkthrough(player);
        last = Megabytes();
        if (first == 0) first = last;
        if (checkPoint % 10000 / 100 == 1 && checkPoint % 100 == 1)
            std::printf("  after %-44d %10.0f MB\n", checkPoint, last);
    }
    bench::Limit("after all chapters, in times the first room", last / first, kMostGrowth);
}
