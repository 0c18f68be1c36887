#pragma once

namespace engine::ui {

void Deliver(); // called by the frame. Hands pointer and focus events to the user interface.

} // namespace engine::ui
