#pragma once

#include <functional>

namespace engine {

// One frame of the engine, as a list of steps.
class Frame {
public:
    static void Run(double realSeconds);
};

// Called when the run ends, the last registered first: singletons drop themselves here, so that each run
// starts fresh.
void AtRunEnd(std::function<void()> end);
void EndRun();

} // namespace engine
