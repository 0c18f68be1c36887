#pragma once

#include "engine/picture/drawing/Gpu.h"

namespace engine {

class Camera;

// Runs the screen effects whose blended "enabled" is true: the built-in ones, then the registered ones.
class ScreenEffects {
public:
    static bool AnyVolume(); // without one there are no effects
    // Gives the finished picture: the one that came when no effect runs, or a scratch target.
    static gpu::Target& Apply(const Camera& camera, gpu::Target& picture);
};

} // namespace engine
