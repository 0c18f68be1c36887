#pragma once

#include "engine/picture/drawing/Gpu.h"

namespace engine {

// What falls on the things of a sorting layer; at first they look as they are.
struct LayerLight {
    gpu::TextureId map = 0;   // at each place of the picture, for the shaders' Light()
    bool isEven = true;       // the same everywhere:
    Vector4 even{1, 1, 1, 1}; // so much
};

// The light in a camera's picture. Sorting layers that the same lights reach share a map.
class LightMaps {
public:
    static void Begin(const Matrix4& projection, int width,
                      int height);                 // of the picture whose sprites follow
    static const LayerLight& Of(int sortingLayer); // good until the next Begin
    static gpu::TextureId None();                  // things look as they are
};

} // namespace engine
