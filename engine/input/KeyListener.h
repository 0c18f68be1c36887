#pragma once

#include <string>
#include <vector>

#include "engine/input/KeyMap.h"
#include "engine/message/Listeners.h"

namespace engine {

// The key that was pressed already moves something. Answer within the handler; no answer is Cancel.
class KeyConflict {
public:
    std::string keyName;
    std::vector<Binding> bindings; // that use it

    void Replace(); // the key moves over, at once
    void Cancel();

private:
    friend class KeyListener;
    explicit KeyConflict(class KeyListener& listener) : m_Listener(listener) {}
    KeyListener& m_Listener;
};

// Waits for the key that a player wants for an action. That press counts nowhere else until the key is up.
class KeyListener {
public:
    enum class State { Idle, Listening, Conflict };

    KeyListener();
    ~KeyListener();
    KeyListener(const KeyListener&) = delete;

    // Without a binding to replace (id 0) the key is added. False unless idle, or when the map is gone.
    bool Start(int action, AxisSide side, Ref<KeyMap> map, int bindingId = 0);
    State Status() const { return m_Status; }
    void Stop(); // nothing while idle

    Listeners<>& Mapped() { return m_Mapped; }
    Listeners<>& Stopped() { return m_Stopped; }   // the last word of every Start
    Listeners<>& TimedOut() { return m_TimedOut; } // no key within 5 s of real time
    Listeners<KeyConflict&>& ConflictFound() { return m_ConflictFound; }

private:
    friend class KeyConflict;
    friend class InputState;
    bool Take(Key key); // true when the press is for this listener
    void Advance();
    void Bind(Key key);

    State m_Status = State::Idle;
    double m_Until = 0;
    int m_Action = -1, m_Binding = 0;
    AxisSide m_Side = AxisSide::Positive;
    Ref<KeyMap> m_Map;
    Key m_Key = Key::None;
    bool m_WasMapped = false;
    Listeners<> m_Mapped, m_Stopped, m_TimedOut;
    Listeners<KeyConflict&> m_ConflictFound;
};

} // namespace engine
