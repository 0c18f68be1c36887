#pragma once

#include <functional>

namespace engine {

// Ends something that goes on in the background: in a later frame, before its hooks, as soon as it is ready.
// With exact loads (see Resources) always in the next one; "finish" then waits for the rest.
void FinishLater(std::function<bool()> isReady, std::function<void()> finish);
void SetExactLoads(bool exact);

} // namespace engine
