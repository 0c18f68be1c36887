/*
 * Adds up real and game time per frame and cuts the game time into physics steps. BeginFrame moves
 * both clocks on; each BeginStep that returns true then covers one step, until less than a step is
 * left. From the first such step until EndSteps, FrameTime and GameTime answer for the step and
 * not for the frame.
 */
#include "engine/run/Clock.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/base/Error.h"

namespace engine {

namespace {

// Whole nanoseconds, so that frames of 0.02 s give exactly one step each, also after an hour.
constexpr int64_t kSecond = 1'000'000'000, kStep = 20'000'000, kLongestFrame = 100'000'000;

struct State {
    int64_t real = 0, game = 0; // at the end of this frame
    int64_t realFrame = 0, gameFrame = 0;
    int64_t stepped = 0; // game time that physics steps have covered
    float smooth = 0;
    float scale = 1;
    int frame = 0;
    bool inStep = false;
    bool still = false; // since the frame's begin
};
State state;

} // namespace

float Clock::FrameTime() { return state.inStep ? kStepTime : float(double(state.gameFrame) / kSecond); }
float Clock::RealFrameTime() { return float(double(state.realFrame) / kSecond); }
float Clock::SmoothFrameTime() { return state.smooth; }
float Clock::RealStepTime() { return state.scale > 0 ? kStepTime / state.scale : 0; }
double Clock::GameTime() { return double(state.inStep ? state.stepped : state.game) / kSecond; }
double Clock::RealTime() { return double(state.real) / kSecond; }
int Clock::FrameNumber() { return state.frame; }
int64_t Clock::StepNumber() { return state.stepped / kStep; }
bool Clock::IsInStep() { return state.inStep; }
bool Clock::StandsStill() { return state.still || state.scale == 0; }
float Clock::TimeScale() { return state.scale; }

void Clock::SetTimeScale(float scale) {
    // Written as a negation so that NaN is refused too.
    if (!(scale >= 0) || std::isinf(scale)) throw Error("the time scale cannot be " + std::to_string(scale));
    state.scale = scale;
}

void Clock::Reset() { state = {}; }

void Clock::BeginFrame(double realSeconds) {
    // A frame of 0.5 s counts as 0.1 s, which at scale 1 adds five steps' worth of time.
    state.realFrame = std::clamp<int64_t>(std::llround(realSeconds * kSecond), 0, kLongestFrame);
    state.gameFrame = std::llround(double(state.realFrame) * state.scale);
    state.still = state.scale == 0;
    state.real += state.realFrame;
    state.game += state.gameFrame;
    const float time = float(double(state.gameFrame) / kSecond);
    // Goes a fifth of the way: from 0.02 s, a frame of 0.07 s gives 0.03 s.
    state.smooth = state.frame == 0 ? time : state.smooth + (time - state.smooth) * 0.2f;
    ++state.frame;
}

bool Clock::BeginStep() {
    if (state.scale == 0) { // set inside a step: the steps still due are dropped
        // With 120 ms of game time, 50 of them from this frame, and 80 covered, it goes back to
        // 80; with 60 covered, to 70, as the time of earlier frames is kept.
        state.game = std::min(state.game, std::max(state.stepped, state.game - state.gameFrame));
        state.gameFrame = 0;
    }
    if (state.game - state.stepped < kStep) return false;
    state.stepped += kStep;
    state.inStep = true;
    return true;
}

void Clock::EndSteps() { state.inStep = false; }

} // namespace engine
