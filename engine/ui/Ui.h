#pragma once

#include <string>

namespace engine {

// Shows a text over everything, for this frame. x and y are screen pixels from the upper left corner.
void DevLabel(float x, float y, std::string text);

namespace ui {

// Called by the frame.
void Deliver(); // hands pointer and focus events to the user interface
void LayOut();  // before drawing: OnLayoutDone

void StartPainting(); // called by the first canvas

} // namespace ui
} // namespace engine
