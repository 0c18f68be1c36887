#pragma once

#include <span>
#include <string>

#include "game/Game.h"

// Without the program's own name. Throws engine::Error, which says what is wrong.
GameStart ReadCommandLine(std::span<const std::string> arguments);

std::string Usage();
