#pragma once

#include "game/vehicles/car/CarController.h"
#include "tests/journey/Player.h"

namespace journey {

game::CarController& TheCar();

void Board(Player& player);  // walks to the car's step; nothing when he drives already
void GetOut(Player& player); // until he stands on the ground
void Drive(Player& player, Direction direction, const Until& until); // goes on, as Walk does
void Park(Player& player, const Spot& spot);                         // with the car's middle there

} // namespace journey
