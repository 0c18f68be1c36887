#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace engine {

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

    int id = 0;                 // never used twice in a run
    Vector2 position, movement; // screen pixels from the lower left corner
    float time = 0;             // s of real time that this frame adds
    Phase phase = Phase::Began;
};

class Touches {
public:
    // The fingers on the screen, in the order in which they came. Each is listed in every frame from Began to
    // Ended or Cancelled; one that came and went within a frame ends in the next.
    static const std::vector<Touch>& All();
};

} // namespace engine
