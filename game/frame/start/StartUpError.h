#pragma once

#include <string>

namespace game {

// The game cannot start: logs the text and shows it in the window until the player leaves.
void ReportStartUpError(const std::string& text);
bool HasStartUpError(); // in this run

} // namespace game
