#pragma once

#include "engine/picture/Gpu.h"

namespace engine {

class Camera;

// What the lights give at each place of a camera's picture. Sorting layers that the same lights reach share a
// texture.
class LightMaps {
public:
    static void Draw(const Camera& camera, const Matrix4& projection, int width,
                     int height);               // before sprites
    static gpu::TextureId Of(int sortingLayer); // as the shaders' Light() reads it; white without lights
};

} // namespace engine
