#pragma once

#include "engine/base/Rect.h"
#include "engine/picture/Screen.h"
#include "engine/picture/drawing/Gpu.h"
#include "engine/picture/images/Image.h"

// The device, its window, and the target that the window shows: what Screen and the drawing code share.
namespace engine::picture {

void OpenDevice(DrawingMode mode); // nothing when it is open; throws Error
void CloseDevice();
const gpu::Limits& DeviceLimits();

gpu::Target& ScreenTarget(); // of the present size
void SetSamples(int count);
int Samples();     // of each pixel; as many as the device gives
void ShowScreen(); // in the window, if there is one
Rect Shown();      // where: in parts of the window, counted from its upper left corner
float DotsPerInch();
Image ToImage(gpu::Target& target);

} // namespace engine::picture
