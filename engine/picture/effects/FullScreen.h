#pragma once

#include "engine/picture/drawing/Gpu.h"

namespace engine {

class Material;

// Draws one triangle that covers the target, with the source as "_MainTex". Null material: a plain copy.
// "light" is its "_LightTex"; white without one.
void DrawFullScreen(const Material* material, gpu::TextureId source, gpu::Target& target,
                    gpu::Blend blend = gpu::Blend::Replace, gpu::TextureId light = 0);

// The same into this part of the window, as it is. For windows that take no copy.
void DrawInWindow(gpu::TextureId source, int x, int y, int width, int height);

// A picture to draw into for a moment, kept for the next frame. Different numbers are different pictures; 0
// is the camera's own.
gpu::Target& ScratchTarget(int number, int width, int height, int samples = 1);

} // namespace engine
