#pragma once

#include <cstdint>

namespace engine {

// Seconds. Scaled time stands still at scale 0; real time never does.
class Clock {
public:
    static constexpr float kStepTime = 0.02f;

    static float FrameTime();       // scaled; inside a physics step the step's length
    static float RealFrameTime();   // at most 0.1
    static float SmoothFrameTime(); // scaled, without jumps
    static float StepTime() { return kStepTime; }
    static float RealStepTime(); // what a step takes of real time; 0 while time stands still
    static double GameTime();    // scaled, since the run began; inside a step the step's time
    // So many seconds from now. No seconds are over at once: a click that stops the time takes its frame's
    // back.
    static double GameTimeIn(float seconds) { return seconds > 0 ? GameTime() + seconds : 0; }
    static double RealTime();
    static int FrameNumber();
    static int64_t StepNumber(); // of the last step that began; 0 before the first
    static bool IsInStep();
    static bool StandsStill(); // scaled time did not move in this frame, or is stopped now
    // Whether a time has come. 0.1f is a little more than 0.1 and still takes five steps of 0.02, not six.
    static constexpr bool HasCome(double now, double time) { return now + 0.0001 >= time; }

    static float TimeScale();
    static void SetTimeScale(float scale); // throws for negative values and those that are no number

private:
    friend class Frame;
    friend void EndRun();
    static void Reset();
    static void BeginFrame(double realSeconds);
    static bool BeginStep(); // true while one is due
    static void EndSteps();
};

} // namespace engine
