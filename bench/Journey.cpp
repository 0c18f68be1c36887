#include <sys/resource.h>

#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/Bench.h"
#include "bench/Rooms.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/images/Textures.h"
#include "engine/resource/Resources.h"
#include "engine/run/Clock.h"
#include "game/levels/streaming/SeamlessMapManager.h"

using bench::Legs;
using namespace journey;

constexpr int kFramesPerSecond = 50; // one step a frame
// Rooms full of machines and enemies take a quarter of this; one that looks at all others takes more.
constexpr double kLongestStep = 1;   // ms
constexpr double kSlowestFrame = 17; // ms of this thread, so that it stays below 25 with the others' drawing

constexpr float kWholeRoom = 178; // degrees of view

struct RoomCost {
    double seconds = 0, steps = 0; // without drawing
    double slowestFrame = 0;       // s, while a room streams in; drawn as in a window
};

static void MeasureSteps(const Legs& legs, RoomCost& cost) {
    Player player(legs.front().first, kFramesPerSecond);
    player.AfterFrame = [&](double) { ++cost.steps; };
    const double begin = bench::BusySeconds();
    for (const auto& leg : legs) leg.second(player);
    cost.seconds = bench::BusySeconds() - begin;
}

static void MeasureDrawing(const std::string& what) {
    Screen::Open(DrawingMode::Stills);
    bench::Measure(what, [] { Screen::Picture(); });
}

static void MeasureTitle() {
    Screen::Open(DrawingMode::Stills);
    {
        TestWorld world("Menu");
        world.Step(5 * kFramesPerSecond);
        MeasureDrawing("drawing the title");
    }
    Screen::Open(DrawingMode::Off);
}

// In a window its pictures are made while the screen is still dark. Here sprites are asked for theirs, since
// some are hidden yet, like the ring around who aims, and one look at all of it makes the rest.
static void PrepareFirstRoom() {
    for (const Ref<SpriteRenderer>& renderer : SceneObject::FindAll<SpriteRenderer>(true))
        if (const Ref<Sprite> sprite = renderer->GetSprite()) Textures::Shared(*sprite->GetTexture());
    const Ref<Camera> camera = Camera::Main();
    const float usual = camera->FieldOfView();
    camera->SetFieldOfView(kWholeRoom);
    Screen::Picture();
    camera->SetFieldOfView(usual);
}

// With pictures, and with loads that take what they take, as in a window.
static void MeasureStreamingAndDrawing(const Legs& legs, RoomCost& cost) {
    Screen::Open(DrawingMode::Stills);
    Player player(legs.front().first, kFramesPerSecond);
    Resources::SetExactLoads(false);
    PrepareFirstRoom();
    bool wasLoading = false;
    double before = 0;
    player.AfterFrame = [&](double frame) {
        const bool isLoading = game::SeamlessMapManager::Instance().isLoading();
        if (std::exchange(wasLoading, isLoading) || isLoading)
            cost.slowestFrame = std::max(cost.slowestFrame, bench::BusySeconds() - before);
        Screen::Open(isLoading ? DrawingMode::Memory : DrawingMode::Stills);
        if (isLoading) std::this_thread::sleep_for(std::chrono::duration<double>(Clock::kStepTime - frame));
        before = bench::BusySeconds();
    };
    for (const auto& [checkPoint, walkthrough] : legs) {
        MeasureDrawing("drawing at " + std::to_string(checkPoint)); // "window" has an aim for it
        before = bench::BusySeconds();
        walkthrough(player);
    }
}

static long PeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss / 1024;
}

BENCHMARK("journey") {
    TestWorld::Fail = [](const std::string& text) { std::printf("  %s\n", text.c_str()); };
    MeasureTitle();
    for (const auto& [room, legs] : bench::Rooms()) {
        std::printf(" room %d\n", room);
        RoomCost cost;
        MeasureSteps(legs, cost);
        MeasureStreamingAndDrawing(legs, cost);
        bench::Limit("a step, in ms", cost.seconds / cost.steps * 1e3, kLongestStep);
        bench::Limit("the slowest frame while a room streams in, in ms", cost.slowestFrame * 1e3,
                     kSlowestFrame);
        std::printf("  %-50s %10ld MB\n", "peak memory so far", PeakMegabytes());
    }
}
