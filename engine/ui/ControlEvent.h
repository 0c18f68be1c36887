#pragma once

#include "engine/message/Listeners.h"
#include "engine/type/FieldKinds.h"

namespace engine {

// What a control tells others. Content wires calls, code adds listeners. One that fails does not keep the
// others from running.
template <class... Arguments>
class ControlEvent {
public:
    using Listener = Callback<void(Arguments...)>;

    void Add(Listener listener) { m_Listeners.Add(std::move(listener)); }
    void Remove(const Listener& listener) { m_Listeners.Remove(listener); }
    void RemoveAll() { m_Listeners.RemoveAll(); } // what content wired stays

    void Call(Arguments... arguments) const {
        const std::vector<Listener> present = m_Listeners.All();
        m_Wired.InvokeWiredGuarded();
        m_Listeners.CallOf(present, arguments...);
    }

private:
    friend struct FieldKind<ControlEvent>;

    CallList m_Wired;
    Listeners<Arguments...> m_Listeners;
};

template <class... Arguments>
struct FieldKind<ControlEvent<Arguments...>> : ClosedKind<ControlEvent<Arguments...>> {
    using Event = ControlEvent<Arguments...>;
    static std::string Name() { return FieldKind<CallList>::Name(); }
    static void Read(Event& field, const Content& content, ContentReader& reader) {
        FieldKind<CallList>::Read(field.m_Wired, content, reader);
    }
    static void Copy(const Event& from, Event& to, const RefMap& map) {
        FieldKind<CallList>::Copy(from.m_Wired, to.m_Wired, map);
    }
};

} // namespace engine
