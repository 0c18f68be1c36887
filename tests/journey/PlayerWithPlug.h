#pragma once

#include "tests/journey/Player.h"

// In the mech. Each drives up to the thing of that name, from the side that it is on.
namespace journey {

void PickUpPlug(Player& player, const char* plug); // SetDown and Throw get rid of it
void PlugIn(Player& player, const char* socket);
void Unplug(Player& player, const char* socket);

} // namespace journey
