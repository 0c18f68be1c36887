#include "engine/resource/Later.h"

#include <utility>
#include <vector>

#include "engine/base/Log.h"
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
struct State {
    std::vector<Pending> pending;
};
bool isExact = false; // for the whole test program

} // namespace

void FinishLater(std::function<bool()> isReady, std::function<void()> finish) {
    OfRun<State>().pending.push_back({std::move(isReady), std::move(finish), Clock::FrameNumber()});
}

void SetExactLoads(bool exact) { isExact = exact; }

void FinishLoads() {
    std::vector<Pending>& pending = OfRun<State>().pending;
    std::vector<Pending> waiting;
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
    pending.insert(pending.begin(), std::make_move_iterator(waiting.begin()),
                   std::make_move_iterator(waiting.end()));
}

} // namespace engine
