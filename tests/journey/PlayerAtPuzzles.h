#pragma once

#include "engine/input/Pointer.h"
#include "tests/journey/Player.h"

namespace journey {

constexpr int kAllMoves = 1000;

// Each walks up to the puzzle of that name, solves it from wherever it stands, and waits until it has told
// its targets and he is free. With fewer moves he stops after them, and stays at it.
void SolveRotatingCubes(Player& player, const char* name, int moves = kAllMoves);
void SolveEnergyTubes(Player& player, const char* name, int moves = kAllMoves);
void SolveLightLine(Player& player, const char* name, int moves = kAllMoves);
void SolveSlidingBlocks(Player& player, const char* name,
                        int moves = kAllMoves); // the screen, or the console
void SolveGears(Player& player, const char* name, int moves = kAllMoves);
void SolveTrigram(Player& player, const char* name, int moves = kAllMoves);
void SolveCircuitBoard(Player& player, const char* name, int moves = kAllMoves); // with the mouse

void WatchFlashback(Player& player);           // the one named "Memory", on his right
void PushMachine(Player& player, int machine); // the one ahead of him on the right, until it runs

// With the mouse, at a place in the world.
void Click(Player& player, Vector3 place, PointerButton button = PointerButton::Left);

void OpenPuzzle(Player& player, const char* name);  // at its console; nothing when it is open
void LeavePuzzle(Player& player, const char* name); // until he is free

} // namespace journey
