#pragma once

#include "tests/journey/Player.h"

namespace journey {

void Take(Player& player, const char* name); // an energy cube, or the one in a console
void PutInto(Player& player, const char* console);
void PutDown(Player& player);
void CrawlThrough(Player& player, Direction direction); // the next shaft, until he stands again

} // namespace journey
