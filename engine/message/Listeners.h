#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/object/Callback.h"

namespace engine {

// Who wants to hear of something: called in the order in which they were added. What is added during a call
// joins at the next one, what is removed is not called any more. One that throws is logged, the others run.
template <class... Arguments>
class Listeners {
public:
    using Listener = Callback<void(Arguments...)>;

    void Add(Listener listener) { m_All.push_back(std::move(listener)); }
    void Remove(const Listener& listener) { std::erase(m_All, listener); }
    void RemoveAll() { m_All.clear(); }
    int Count() const { return int(m_All.size()); }

    std::vector<Listener> All() const { return m_All; }

    void Call(Arguments... arguments) const { CallOf(All(), arguments...); }
    // Those of "some" that are still there.
    void CallOf(const std::vector<Listener>& some, Arguments... arguments) const {
        for (const Listener& listener : some) try {
                if (std::ranges::find(m_All, listener) != m_All.end()) listener(arguments...);
            } catch (const std::exception& error) {
                Log::Error(std::string("a listener failed: ") + error.what());
            }
    }

private:
    std::vector<Listener> m_All;
};

} // namespace engine
