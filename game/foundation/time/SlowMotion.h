#pragma once

#include "engine/run/Clock.h"
#include "game/foundation/Names.h"

namespace game {

// What a step takes for characters, the motors that carry them, wind and water. In slow motion steps come
// more rarely, and these get shorter ones on top: at half speed the robot goes a quarter as far in a real
// second, so that he who aims in the air hardly falls meanwhile. All else takes Clock::StepTime().
inline float SlowedStepTime() { return Clock::StepTime() * Clock::TimeScale(); }

} // namespace game
