#pragma once

#include <string>

namespace engine {

// In a box of the system's own, which needs no window; returns when the player has read it.
void ShowMessage(const std::string& text);

} // namespace engine
