#pragma once

#include <string>
#include <vector>

#include "engine/input/KeyMap.h"
#include "engine/message/Listeners.h"
#include "engine/object/Listed.h"

namespace engine {

class KeyListener;

// The key that was pressed already moves something. Answer within the handler; no answer is Cancel.
class KeyConflict {
public:
    std::string keyName;
    std::vector<Binding> bindings; // that use it

    void Replace(); // the key moves over, at once
    void Cancel();

private:
    friend class KeyListener;
    explicit KeyConflict(KeyListener& listener);
    Ref<KeyListener> Asking() const;
    Ref<KeyListener> m_Listener;
};

// Waits for the key that a player wants for an action. That press counts nowhere else until the key is up.
class KeyListener : public Referable {
public:
    enum class State { Idle, Listening, Conflict };

    // Without a binding to replace (id 0) the key is added. False unless idle, or when the map is gone.
    bool Start(int action, AxisSide side, Ref<KeyMap> map, int bindingId = 0);
    State Status() const { return m_Status; }
    void Stop(); // nothing while idle

    Listeners<>& Mapped() { return m_Mapped; }
    Listeners<>& Stopped() { return m_Stopped; }   // the last word of every Start
    Listeners<>& TimedOut() { return m_TimedOut; } // no key within 5 s of real time
    Listeners<KeyConflict&>& ConflictFound() { return m_ConflictFound; }

    // Called while input is read.
    static bool Offer(Key key); // true when a listener took the press
    static void BeginFrame();

private:
    friend class KeyConflict;
    void Take(Key key);
    void Bind();

    State m_Status = State::Idle;
    double m_Until = 0; // in real time
    Binding m_Wanted;   // its id is that of the binding to replace
    Ref<KeyMap> m_Map;
    bool m_IsBound = false;
    Listeners<> m_Mapped, m_Stopped, m_TimedOut;
    Listeners<KeyConflict&> m_ConflictFound;
    Listed<KeyListener> m_Listed{*this};
};

} // namespace engine
