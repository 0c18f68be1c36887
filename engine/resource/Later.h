#pragma once

#include <functional>

namespace engine {

// Ends something that goes on in the background: in a later frame, before its hooks, as soon as it is ready.
// With exact loads (see Resources) always in the next one; "finish" then waits for the rest.
void FinishLater(std::function<bool()> isReady, std::function<void()> finish);
void SetExactLoads(bool exact);
bool AreLoadsExact();

// What a loaded asset still has to do on the main thread before it can be used without a stop. Each frame
// gives a little time to such steps, the oldest first. A step is short, and is called until it is done.
enum class Preparation { Waits, GoesOn, Done };
void PrepareInSteps(std::function<Preparation()> step);
bool IsPreparing();
void AfterPreparations(std::function<void()> finish); // those asked for so far; at once when there are none

} // namespace engine
