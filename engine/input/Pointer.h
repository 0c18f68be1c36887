#pragma once

#include "engine/base/Vector.h"

namespace engine {

enum class PointerButton { Left, Right, Middle };

// The mouse, or the finger that came last, which acts as the left button: a thumb may rest on the screen.
// Pixels from the lower left corner.
class Pointer {
public:
    static Vector2 Position();
    static Vector2 Movement(); // in this frame; also while the pointer is locked
    static Vector2 Wheel();    // in this frame, in notches; up and right are positive

    static bool Held(PointerButton button);
    static bool WentDown(PointerButton button);
    static bool WentUp(PointerButton button);
};

} // namespace engine
