#pragma once

#include "tests/journey/Player.h"

namespace journey {

void CatchZipline(Player& player, const char* zipline); // jumps at it, a little way from its start
void RideZipline(Player& player, const char* zipline);  // walks into it, until he has landed beyond its end
void AwaitGust(Player& player, Direction towards);      // until one blows that would carry a jump
void AwaitStorm(Player& player, const char* storm,
                Direction towards); // the same, seen from a shelter or a rope
void AwaitCalm(Player& player);
void RideCarrier(Player& player, const char* carrier); // walks to its middle, and stays until it stands again

} // namespace journey
