#pragma once

#include "engine/run/Clock.h"
#include "game/foundation/Names.h"

namespace game {

// A wait in scaled time that is only asked. Nothing runs meanwhile, so nothing outlives its owner.
class Cooldown {
public:
    void Start(float seconds) { m_End = Clock::GameTime() + seconds; }
    void Cancel() { m_End = -1; }
    bool IsOver() const { return Clock::HasCome(Clock::GameTime(), m_End); } // also before the first start

private:
    double m_End = -1;
};

} // namespace game
