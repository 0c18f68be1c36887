#pragma once

#include "game/vehicles/dize/DizeVehicleController.h"
#include "tests/journey/Player.h"

// The verbs of the walker. Walk and Reach serve in it too; the other verbs on foot do not.
namespace journey {

game::DizeVehicleController& Walker();
bool WalkerIsIn(game::StateType state);

void AwaitWalker(Player& player); // until he sits in it, and it stands and obeys
void StrideTo(Player& player, const Spot& spot);
void WalkerLeap(Player& player, Direction direction); // from where it is, until it has landed
void StrideIntoScene(Player& player);                 // to the right, until a tree has taken it and is done

} // namespace journey
