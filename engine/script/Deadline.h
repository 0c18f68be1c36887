#pragma once

#include "engine/run/Clock.h"

namespace engine {

// Some seconds of game time. A float like 0.1 is a little more than its text says: that must not cost a
// frame.
class Deadline {
public:
    void Start(float seconds) { m_End = Clock::GameTime() + double(seconds) * (1 - 1e-6); }
    bool IsOver() const { return Clock::GameTime() >= m_End; }

private:
    double m_End = 0;
};

} // namespace engine
