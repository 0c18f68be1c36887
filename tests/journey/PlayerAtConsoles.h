#pragma once

#include "tests/journey/Player.h"

namespace journey {

// Each walks up to the thing of that name, from the side that he is on.
void StepUpTo(Player& player, const char* name); // and faces it
void TakeHold(Player& player, const char* name); // and keeps the key down
void Press(Player& player, const char* name);    // a button
// Holds a key at a console until something comes true: Operate(player, "Crank", kUpKey, {"it is up", ...}).
void Operate(Player& player, const char* name, Key key, const Until& until);

void LetGo(Player& player); // until he is free

constexpr Key kUseKey = Key::E, kUpKey = Key::W, kDownKey = Key::S;

} // namespace journey
