#pragma once

#include "game/vehicles/mecha/MechaController.h"
#include "tests/journey/Player.h"

// The verbs of the mech. Walk and Push serve in it too; the other verbs on foot do not.
namespace journey {

game::MechaController& Mech();
bool MechIsIn(game::StateType state);

void BoardMech(Player& player); // walks to it, and waits until it obeys
void LeaveMech(Player& player); // with nothing to use ahead
void DriveTo(Player& player, const Spot& spot);
// From where it stands, until it obeys again. With kTwice it fires its jet at the top.
void MechJumpTo(Player& player, const Spot& spot, Jumps jumps = kOnce);

void Lift(Player& player, const char* box);
void SetDown(Player& player);
void Throw(Player& player); // the way that it faces

} // namespace journey
