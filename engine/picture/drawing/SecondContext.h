#pragma once

#include "engine/picture/drawing/Gpu.h"

// A driver that draws without a graphics card clears each new texture byte by byte, which takes several
// frames for a large one. This lets the worker do it.
namespace engine::gpu {

void OpenSecondContext(); // with the first one current; a device may give none
void CloseSecondContext();
bool HasSecondContext();

// An empty, smooth one, from a thread that has no context. 0 when it cannot be made there.
TextureId MakeTextureAside(int width, int height);

} // namespace engine::gpu
