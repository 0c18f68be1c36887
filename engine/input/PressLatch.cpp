/*
 * Stamps each press and release with the step and the frame that are to see it, and answers by
 * comparing the stamps with the current number. Inside a step the step stamps count, elsewhere
 * those of the frame.
 */
#include "engine/input/PressLatch.h"

#include <algorithm>
#include <utility>

#include "engine/run/Clock.h"

namespace engine {

// The first step that can see what happens now.
static int64_t NextStep() { return Clock::StepNumber() + 1; }

void PressLatch::Set(bool down) {
    if (down == m_Down) return;
    m_Down = down;
    if (down) {
        m_Steps.down = Clock::StandsStill() ? kNever : NextStep();
        m_Frames.down = Clock::FrameNumber();
    } else {
        // Pressed and released after step 10: down is 11 and up is max(11, 12) = 12, so step 11
        // still sees it held. A press that no step sees gets no release here, and kNever + 1 would
        // overflow.
        if (m_Steps.down != kNever) m_Steps.up = std::max(NextStep(), m_Steps.down + 1);
        m_Frames.up = std::max<int64_t>(Clock::FrameNumber(), m_Frames.down + 1);
    }
}

void PressLatch::Resume() {
    if (std::exchange(m_Down, true)) return;
    // Once counting has passed 0, this makes Held() true and WentDown() false.
    m_Steps.down = m_Frames.down = 0;
}

void PressLatch::BeginFrame() {
    if (!Clock::StandsStill()) return;
    for (PressLatch* latch : Listed<PressLatch>::All()) {
        View& steps = latch->m_Steps;
        if (steps.down != NextStep()) continue; // seen before time stood still
        // A tap that waits as a whole loses its release too.
        if (steps.up == steps.down + 1) steps.up = kNever;
        steps.down = kNever;
    }
}

static int64_t Now() { return Clock::IsInStep() ? Clock::StepNumber() : Clock::FrameNumber(); }
const PressLatch::View& PressLatch::Asked() const { return Clock::IsInStep() ? m_Steps : m_Frames; }

bool PressLatch::Held() const {
    const View& view = Asked();
    return Now() >= view.down && (m_Down || Now() < view.up);
}
bool PressLatch::WentDown() const { return Asked().down == Now(); }
bool PressLatch::WentUp() const { return Asked().up == Now(); }

} // namespace engine
