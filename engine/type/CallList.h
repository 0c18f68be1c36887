#pragma once

#include <string>
#include <vector>

#include "engine/object/Callback.h"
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

    CallList();
    CallList(const CallList& other);
    CallList(CallList&& other) noexcept;
    CallList& operator=(const CallList& other);
    CallList& operator=(CallList&& other) noexcept;
    ~CallList();

    // In order. What is added during the call joins the next one, what is removed is not called any more.
    // Errors pass to the caller.
    void Invoke() const;
    void InvokeWiredGuarded() const; // only what content wired; errors are logged and stop no other call
    void Add(Callback<void()> listener);
    void Remove(const Callback<void()>& listener);
    void RemoveAll(); // what content wired stays

    int Count() const { return int(m_Wired.size() + m_Listeners.size()); }

private:
    template <class>
    friend struct FieldKind;
    std::vector<Wired> m_Wired;
    std::vector<Callback<void()>> m_Listeners;
};

} // namespace engine
