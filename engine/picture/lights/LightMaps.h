#pragma once

#include "engine/picture/drawing/Gpu.h"

namespace engine {

// What the lights give at each place of a camera's picture. Sorting layers that the same lights reach share a
// texture, which the shaders' Light() reads.
class LightMaps {
public:
    static void Begin(const Matrix4& projection, int width,
                      int height); // of the picture whose sprites follow
    static gpu::TextureId Of(int sortingLayer);
    static gpu::TextureId None(); // things look as they are
};

} // namespace engine
