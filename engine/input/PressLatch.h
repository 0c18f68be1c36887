#pragma once

#include <cstdint>

#include "engine/object/Listed.h"

namespace engine {

// A button that is asked by physics steps and by everything else, and answers each rightly:
// - a press "went down" in exactly one step, the first after it, and in the whole frame in which it was read;
// - it "went up" at the earliest one step, or frame, later: a short tap is held for one;
// - a press that is made, or waits for its step, while time stands still reaches no step.
class PressLatch {
public:
    void Set(bool held);
    void Resume(); // it has been held since before: it never "went down"

    bool Held() const;
    bool WentDown() const;
    bool WentUp() const;
    bool IsDownNow() const { return m_Down; } // the button itself, whoever asks

    // Called by the frame before input is read.
    static void BeginFrame();

private:
    static constexpr int64_t kNever = INT64_MAX;

    // What one kind of asker sees, counted in its steps or frames.
    struct View {
        int64_t down = kNever, up = kNever;
    };
    const View& Asked() const;

    View m_Steps, m_Frames;
    bool m_Down = false;
    Listed<PressLatch> m_Listed{*this};
};

} // namespace engine
