#pragma once

#include "engine/picture/drawing/Gpu.h"

namespace engine {

class Camera;

// Runs the screen effects whose blended "enabled" is true: the built-in ones, then the registered ones.
class ScreenEffects {
public:
    static bool AnyVolume(); // without one there are no effects
    // Lays the picture over the target, changed by them.
    static void Apply(const Camera& camera, gpu::Target& picture, gpu::Target& target);
};

} // namespace engine
