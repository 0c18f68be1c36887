#pragma once

#include "tests/journey/Player.h"

namespace journey {

void Grab(Player& player, const char* rope);                 // jumps at it from where he is
void ClimbTo(Player& player, const char* rope, float depth); // of his feet below its top
void SwingUp(Player& player, const char* rope, Direction direction,
             float reach);                         // until he passes so far out
void JumpOff(Player& player, Direction direction); // until he has landed

} // namespace journey
