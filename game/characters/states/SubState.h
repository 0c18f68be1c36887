#pragma once

#include <functional>

#include "game/characters/states/FSMSystem.h"

namespace game {

// A sub-state as a row of its owner's table, for those that are too small for a class. The owner of the
// machine outlives it, so the hooks may capture "this"; each may be left out.
struct SubState {
    StateID id;
    std::vector<std::pair<Transition, StateID>> transitions;
    std::function<void()> enter = {}, reason = {}, act = {}, leave = {};
};

std::unique_ptr<FSMSystem> MakeMachine(std::vector<SubState> rows); // the first is current
void StepMachine(FSMSystem& machine); // Reason, then Act of who is current by then

} // namespace game
