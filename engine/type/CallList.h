#pragma once

#include <string>
#include <vector>

#include "engine/message/Callback.h"
#include "engine/type/Value.h"

namespace engine {

class SceneObject;

// A field that calls what a level maker wired in content, then what code added:
//     "Arrived": [ { "target": "/Door", "call": "Open", "args": [true, "/Key"] } ]
class CallList {
public:
    struct Wired {
        Ref<SceneObject> target;
        std::string call;
        std::vector<Value> arguments; // up to two
    };

    // In order. What is added during the call joins the next one, what is removed is not called any more.
    // Errors pass to the caller.
    void Invoke() const;
    void Add(Callback<void()> listener) { m_Listeners.push_back(std::move(listener)); }
    void Remove(const Callback<void()>& listener);
    void RemoveAll() { m_Listeners.clear(); } // what content wired stays

    const std::vector<Wired>& WiredCalls() const { return m_Wired; }
    int Count() const { return int(m_Wired.size() + m_Listeners.size()); }

private:
    template <class>
    friend struct FieldKind;
    std::vector<Wired> m_Wired;
    std::vector<Callback<void()>> m_Listeners;
};

} // namespace engine
