/*
 * Runs a machine of states: each FSMState maps transitions to the identifiers of target states,
 * and FSMSystem holds the states and the current one. Add the states first, then move between them
 * with PerformTransition, which looks up the target and calls the hooks of both states. Misuse is
 * logged and the call then returns without throwing.
 */
#include "game/characters/states/FSMSystem.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/type/Enum.h"

ENUM_NAMES(game::Transition, 0, 32);
ENUM_NAMES(game::StateID, 0, 28);

namespace game {

void FSMState::AddTransition(Transition trans, StateID id) {
    if (trans == Transition::NullTransition)
        return Log::Error("FSMState ERROR: NullTransition is not allowed for a real transition");
    if (id == StateID::NullStateID)
        return Log::Error("FSMState ERROR: NullStateID is not allowed for a real ID");
    // emplace does not overwrite, so the first target of a transition stays. To change it, delete
    // the transition first.
    if (!map.emplace(trans, id).second)
        Log::Error("FSMState ERROR: State " + NameOf(stateID) + " already has transition " + NameOf(trans) +
                   "Impossible to assign to another state");
}

void FSMState::DeleteTransition(Transition trans) {
    if (trans == Transition::NullTransition)
        return Log::Error("FSMState ERROR: NullTransition is not allowed");
    if (map.erase(trans) == 0)
        Log::Error("FSMState ERROR: Transition " + NameOf(trans) + " passed to " + NameOf(stateID) +
                   " was not on the state's transition list");
}

StateID FSMState::GetOutputState(Transition trans) const {
    const auto found = map.find(trans);
    // NullStateID means that there is no such transition, which is why AddTransition refuses it as
    // a target.
    return found == map.end() ? StateID::NullStateID : found->second;
}

std::shared_ptr<FSMState> FSMSystem::Find(StateID id) const {
    const auto found = std::ranges::find(states, id, &FSMState::ID);
    return found == states.end() ? nullptr : *found;
}

void FSMSystem::SetCurrentState(std::shared_ptr<FSMState> state) {
    // The identifier is read before the move empties the pointer.
    currentStateID = state ? state->ID() : StateID::NullStateID;
    currentState = std::move(state);
}

void FSMSystem::AddState(std::shared_ptr<FSMState> state) {
    if (!state) return Log::Error("FSM ERROR: Null reference is not allowed");
    if (Find(state->ID()))
        return Log::Error("FSM ERROR: Impossible to add state " + NameOf(state->ID()) +
                          " because state has already been added");
    // The first state added becomes the current one, and its DoBeforeEntering is not called. The
    // pointer is copied here because the next line moves it away.
    if (states.empty()) SetCurrentState(state);
    states.push_back(std::move(state));
}

void FSMSystem::DeleteState(StateID id) {
    if (id == StateID::NullStateID)
        return Log::Error("FSM ERROR: NullStateID is not allowed for a real state");
    // Find gives null for an unknown identifier, and AddState lets no null into the list, so
    // nothing is erased then. If the state is the current one, currentState still holds it and it
    // stays current.
    if (std::erase(states, Find(id)) == 0)
        Log::Error("FSM ERROR: Impossible to delete state " + NameOf(id) +
                   ". It was not on the list of states");
}

void FSMSystem::PerformTransition(Transition trans) {
    if (trans == Transition::NullTransition)
        return Log::Error("FSM ERROR: NullTransition is not allowed for a real transition");
    const StateID id = currentState ? currentState->GetOutputState(trans) : StateID::NullStateID;
    if (id == StateID::NullStateID)
        return Log::Error("FSM ERROR: State " + NameOf(currentStateID) +
                          " does not have a target state  for transition " + NameOf(trans));
    currentStateID = id;
    // These copies keep both states alive until the hooks have returned, even if a hook deletes
    // one from the list.
    const std::shared_ptr<FSMState> leaving = currentState, entering = Find(id); // a hook may drop either
    if (!entering) return;
    // The old state is left before the new one is entered. During this hook currentState is still
    // the old state, while currentStateID already names the new one.
    leaving->DoBeforeLeaving();
    SetCurrentState(entering);
    entering->DoBeforeEntering();
}

} // namespace game
