/*
 * One visit to a state, from Starts to Ends, and whatever has to stop with it. Starts opens the
 * visit and calls StartState; Ends undoes what the visit has set up and calls EndState. In
 * between, After, OnAnimationEvent and OnChainCollision tie their calls to the visit, the first by
 * its number, the others through the undo list of AtEnd.
 */
#include "game/characters/states/State.h"

#include <ranges>

#include "engine/type/Fields.h"
#include "game/characters/interact/Interact.h"
#include "game/characters/motor/CharacterMotor2D.h"
#include "game/characters/states/StateManager.h"
#include "game/characters/states/StateType.h"
#include "game/foundation/playback/AnimationRelays.h"
#include "game/foundation/time/Timer.h"

ENUM_NAMES(game::StateType, 0, 67);

namespace game {

COMPONENT_FIELDS(State) {
    FIELD(stateType, "stateType");
    FIELD(stateDuration, "stateDuration");
}
COMPONENT_FIELDS(IdleState) {}
COMPONENT_FIELDS(EnergyCubeIdleState) {}

// The flag and the visit number are set before StartState, so that After and AtEnd already work
// inside it.
void State::Starts() {
    m_IsCurrent = true;
    ++m_Visit;
    UpdataWait = false;
    StartState();
}

void State::Ends() {
    m_IsCurrent = false;
    // The list is moved out first, so the loop runs over one that no undo can change.
    const std::vector<Callback<void()>> undos = std::exchange(m_Undo, {});
    for (const Callback<void()>& undo : undos | std::views::reverse) undo();
    EndState();
}

void State::Updata(float dt) {
    if (!UpdataWait) StateUpdate(dt);
}

Ref<State> State::CurState() const { return States().CurState; }
bool State::IsFacingRight() const { return Motor().IsFacingRight(); }

void State::SwitchState(StateType type) const { States().SwitchState(type); }

// StateUpdate pauses at once, while Reason goes on. When the time is up, a state that is still
// current may leave, even if it is Die itself; one that was left switches only if the character is
// not in Die by then.
void State::SwitchState(float time, StateType type) {
    UpdataWait = true;
    const auto change = [this, type] {
        if (IsCurrent() || !States().IsIn(StateType::Die)) SwitchState(type);
    };
    Timer::Adds(time, {*this, change});
}

// A call asked for in visit 3 is dropped if the state was left and entered again, as m_Visit is 4
// by then.
void State::After(float seconds, Callback<void()> call) {
    const auto inThisVisit = [this, call, visit = m_Visit] {
        if (m_IsCurrent && m_Visit == visit) call();
    };
    Timer::Adds(seconds, {*this, inThisVisit});
}

void State::OnAnimationEvent(const Ref<AnimationTransferEvents>& relay, const std::string& name,
                             Callback<void()> call) {
    if (!relay) return;
    // The same handler is added and later removed, so the removal finds exactly this one.
    const Callback<void()> handler(*this, [call] { call(); });
    relay->AddMonitorEvent(name, handler);
    AtEnd({relay, [=] { relay->RemoveMonitorEvent(name, handler); }});
}

void State::OnChainCollision(Callback<void()> call) {
    const Ref<Interact> touch = Interaction();
    const Callback<void()> handler(*this, [call] { call(); });
    touch->Event_OnChainCollision.Add(handler);
    AtEnd({touch, [=] { touch->Event_OnChainCollision.Remove(handler); }});
}

// StartState may switch away and then go on to register something. Ends has run by then, so an
// undo put on the list would wait for the end of a later visit.
void State::AtEnd(Callback<void()> undo) {
    if (!m_IsCurrent) return undo(); // it has switched already
    m_Undo.push_back(std::move(undo));
}

} // namespace game
