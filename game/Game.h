#pragma once

#include <string>

// Runs the game until the player leaves it. With a room ("rooms/first") it opens that one instead of the
// menus.
int RunGame(const std::string& room);
