#pragma once

#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/images/Image.h"

// The side of the screen that the drawing code sees.
namespace engine::picture {

gpu::Target& ScreenTarget(); // of the present size
int Samples();               // of each pixel
void ShowScreen();           // in the window, if there is one
Image ToImage(gpu::Target& target);

} // namespace engine::picture
