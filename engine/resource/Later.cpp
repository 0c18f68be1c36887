/*
 * Spreads work over frames with two queues that belong to the run: loads that wait to be finished,
 * and preparation steps. FinishLoads serves both: it first lets the store drop a file, then gives
 * the steps their share of time, then calls "finish" for each load that is ready. An error in
 * either kind of work is logged and does not stop the rest.
 */
#include "engine/resource/Later.h"

#include <chrono>
#include <deque>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/resource/ResourceStore.h"
#include "engine/run/Clock.h"
#include "engine/run/Moments.h"
#include "engine/run/Run.h"

namespace engine {

namespace {

struct Pending {
    std::function<bool()> isReady;
    std::function<void()> finish;
    int frame; // of the request
};
struct LaterState {
    std::vector<Pending> pending;
    std::deque<std::function<Preparation()>> preparations;
};
bool isExact = false; // for the whole test program

// Of each frame. Slow frames give more, or a slow machine would wait many times as long for a room.
constexpr float kPreparingTime = 0.002f, kPreparingShare = 0.1f;

// A step that throws counts as done: it leaves the queue instead of failing again in each frame.
Preparation TakeStep(const std::function<Preparation()>& step) {
    try {
        return step();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return Preparation::Done;
    }
}

void Prepare() {
    auto& steps = OfRun<LaterState>().preparations;
    // A frame of 0.016 s gives 0.002 s, as its tenth is less; one of 0.1 s gives 0.01 s.
    const std::chrono::duration<double> time(
        std::max(kPreparingTime, Clock::RealFrameTime() * kPreparingShare));
    const auto end = std::chrono::steady_clock::now() + time;
    while (!steps.empty() && std::chrono::steady_clock::now() < end) {
        // The step stays in the queue while it runs. It may add others: push_back on a deque
        // leaves references to its elements valid.
        const Preparation state = TakeStep(steps.front());
        // A waiting step keeps its place at the front, so later ones cannot overtake it.
        if (state == Preparation::Waits) return;
        if (state == Preparation::Done) steps.pop_front();
    }
}

} // namespace

void FinishLater(std::function<bool()> isReady, std::function<void()> finish) {
    OfRun<LaterState>().pending.push_back({std::move(isReady), std::move(finish), Clock::FrameNumber()});
}

void SetExactLoads(bool exact) { isExact = exact; }
bool AreLoadsExact() { return isExact; }

void PrepareInSteps(std::function<Preparation()> step) {
    OfRun<LaterState>().preparations.push_back(std::move(step));
}
bool IsPreparing() { return !OfRun<LaterState>().preparations.empty(); }

void AfterPreparations(std::function<void()> finish) {
    if (!IsPreparing()) return finish();
    PrepareInSteps([finish = std::move(finish)] {
        finish();
        return Preparation::Done;
    });
}

void FinishLoads() {
    ResourceStore::Current().DropOne();
    Prepare();
    std::vector<Pending>& pending = OfRun<LaterState>().pending;
    std::vector<Pending> waiting;
    // The list is taken out first, since "finish" may call FinishLater and so add to "pending"
    // during the loop.
    for (Pending& one : std::exchange(pending, {})) {
        if (one.frame == Clock::FrameNumber() || !(isExact || one.isReady())) {
            waiting.push_back(std::move(one));
            continue;
        }
        try {
            one.finish();
        } catch (const std::exception& error) {
            Log::Error(error.what());
        }
    }
    // Older requests go back in front of those added meanwhile, which keeps the order of asking.
    pending.insert(pending.begin(), std::make_move_iterator(waiting.begin()),
                   std::make_move_iterator(waiting.end()));
}

} // namespace engine
