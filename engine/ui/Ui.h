#pragma once

#include <string>

namespace engine {

// Shows a text over everything, for this frame. x and y are screen pixels from the upper left corner.
void DevLabel(float x, float y, std::string text);

namespace ui {

void Deliver(); // called by the frame. Hands pointer and focus events to the user interface.

} // namespace ui
} // namespace engine
