#pragma once

#include "tests/journey/Player.h"

namespace journey {

// He walks up to the box, cart, hulk or prop of that name and moves it; a spot is where its middle has to
// come.
void Push(Player& player, const char* box, const Until& until);
void Pull(Player& player, const char* box, const Until& until);
void ClimbOnto(Player& player, const char* box);

} // namespace journey
