/*
 * Runs the exchange in which a player presses a key to bind it. Start() arms a listener, Offer()
 * hands the next press to the first armed one, and Take() binds it or asks through ConflictFound,
 * whose handler answers with Replace(), Cancel() or nothing. BeginFrame() ends a wait that took
 * too long. The state changes before handlers are called, so they see where things stand.
 */
#include "engine/input/KeyListener.h"

#include <algorithm>

#include "engine/input/InputPlayer.h"
#include "engine/run/Clock.h"

namespace engine {

static constexpr double kPatience = 5; // s of real time

bool KeyListener::Start(int action, AxisSide side, Ref<KeyMap> map, int bindingId) {
    if (m_Status != State::Idle || !map || map->Kind() != InputKind::Keyboard) return false;
    m_Status = State::Listening;
    m_Until = Clock::RealTime() + kPatience;
    m_Map = map;
    m_Wanted = {.id = bindingId, .action = action, .side = side};
    m_IsBound = false;
    return true;
}

void KeyListener::Stop() {
    // Idle is set before the call, so a handler may Start() again at once.
    const State was = std::exchange(m_Status, State::Idle);
    if (was == State::Listening) m_Stopped.Call(); // out of a conflict, Take says it
}

bool KeyListener::Offer(Key key) {
    const auto listening = [](const KeyListener* l) { return l->m_Status == State::Listening; };
    const std::vector<KeyListener*>& all = Listed<KeyListener>::All();
    const auto found = std::ranges::find_if(all, listening);
    if (found == all.end()) return false;
    (*found)->Take(key);
    return true;
}

void KeyListener::Take(Key key) {
    const Ref<KeyListener> self = this; // a handler may drop it
    m_Wanted.key = key;
    std::vector<Binding> users = m_Map ? m_Map->Using(key) : std::vector<Binding>();
    // Pressing the key that this binding already has is no conflict. With id 0 nothing is struck
    // out, as ids begin at 1.
    std::erase_if(users, [&](const Binding& binding) { return binding.id == m_Wanted.id; });
    if (users.empty()) {
        Bind();
    } else {
        m_Status = State::Conflict;
        KeyConflict conflict(*this);
        conflict.keyName = KeyName(key);
        conflict.bindings = users;
        m_ConflictFound.Call(conflict);
        // The handler may have dropped this listener; the Ref is then empty and no member may be
        // touched.
        if (!self) return;
        if (m_Status == State::Conflict) m_Status = State::Idle; // no answer
    }
    if (m_IsBound) m_Mapped.Call();
    if (self) m_Stopped.Call();
}

void KeyListener::Bind() {
    m_Status = State::Idle;
    m_IsBound = bool(m_Map);
    if (!m_Map) return;
    // A binding that was removed during the wait is added anew, just as with id 0.
    if (m_Map->Find(m_Wanted.id))
        m_Map->Change(m_Wanted.id, m_Wanted.key);
    else
        m_Map->Add(m_Wanted);
    InputPlayer::OnInput();
}

void KeyListener::BeginFrame() {
    const std::vector<KeyListener*>& all = Listed<KeyListener>::All();
    // A copy, since handlers may create or drop listeners, which changes the list.
    for (const Ref<KeyListener>& listener : std::vector<Ref<KeyListener>>(all.begin(), all.end())) {
        if (!listener || listener->m_Status != State::Listening || Clock::RealTime() < listener->m_Until)
            continue;
        listener->m_Status = State::Idle;
        listener->m_TimedOut.Call();
        if (listener) listener->m_Stopped.Call();
    }
}

KeyConflict::KeyConflict(KeyListener& listener) : m_Listener(listener) {}

// Empty when the question is answered, or the listener gone.
Ref<KeyListener> KeyConflict::Asking() const {
    // An answer leaves Conflict, so a second one finds nobody to answer.
    return m_Listener && m_Listener->Status() == KeyListener::State::Conflict ? m_Listener : nullptr;
}

void KeyConflict::Replace() {
    const Ref<KeyListener> listener = Asking();
    if (!listener || !listener->m_Map) return;
    for (const Binding& binding : bindings) listener->m_Map->Remove(binding.id);
    listener->Bind();
}

void KeyConflict::Cancel() {
    if (const Ref<KeyListener> listener = Asking()) listener->m_Status = KeyListener::State::Idle;
}

} // namespace engine
