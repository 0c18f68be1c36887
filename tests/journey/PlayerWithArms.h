#pragma once

#include "tests/journey/Player.h"

namespace journey {

constexpr Key kMagnetKey = Key::J, kExchangeKey = Key::K;

// Holds an arm's key and chooses with "up" until this is its target. Time is slow when it returns.
void AimAt(Player& player, Key arm, const char* target);

void PullTo(Player& player, const char* lamp);                   // also from the air; until he hangs
void SwingOn(Player& player, Direction direction, float reach);  // a chain lamp, until it passes so far out
void LetGo(Player& player, int direction, float seconds = 0.3f); // and flies so long: for the next lamp
void DropTo(Player& player, const Spot& spot);                   // lets go and steers, until he has landed
void ExchangeWith(Player& player, const char* thing);            // until he is free again
void GetArmAt(Player& player, const char* device); // walks in, and closes the window that tells of it

// As who doesn't know the way does: he walks, leaps, and tries both arms on what is near.
void Blunder(Player& player, Direction direction, int seed, const std::function<bool()>& isOver);

} // namespace journey
