#pragma once

#include <functional>
#include <utility>

// A run lasts from the program's start to its end, or for one test.
namespace engine {

// Called when the run ends, the last registered first: singletons drop themselves here, so that each run
// starts fresh.
void AtRunEnd(std::function<void()> end);
void CallRunEnds(); // for EndRun

// The state that a source file keeps for a run: made at its first use, dropped at the run's end.
template <class State>
State& OfRun() {
    static State* state = nullptr;
    if (!state) {
        state = new State;
        AtRunEnd([] { delete std::exchange(state, nullptr); });
    }
    return *state;
}

} // namespace engine
