#pragma once

namespace engine {

// One frame of the engine, as a list of steps.
class Frame {
public:
    static void Run(double realSeconds);
};

// Ends all routines and objects and drops what was kept for the run; the next frame begins a new one.
void EndRun();

} // namespace engine
