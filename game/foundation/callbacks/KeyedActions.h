#pragma once

#include <memory>
#include <tuple>

#include "engine/object/Callback.h"
#include "game/foundation/containers/SlotMap.h"

namespace game {

// The scheduler's, for containers that it uses itself: in its next walk of timed entries, also while time
// stands still; and at the end of its frame update.
void CallInNextWalk(Callback<void()> call);
void CallAtUpdateEnd(Callback<void()> call);

// Callbacks with arguments, under the keys 0, 1, 2, ... or under keys of the caller's choice. They are called
// in slot order, first to last; their errors reach the caller and end the walk.
template <class... T>
class KeyedActions {
public:
    using Action = Callback<void(T...)>;

    int Add(Action action) {
        Add(m_AddKey, std::move(action));
        return m_AddKey++;
    }
    void Add(int key, Action action) { m_Actions->Set(key, std::move(action)); }

    // It is carried out in the scheduler's next walk of timed entries; until then the callback is still
    // called.
    void Remove(int key) {
        CallInNextWalk([actions = std::weak_ptr(m_Actions), key] {
            if (const auto living = actions.lock()) living->Remove(key);
        });
    }
    void Remove(const Action& action) {
        if (const int key = GetVkey(action); key >= 0) Remove(key);
    }
    int GetVkey(const Action& action) const { // -1 when there is none
        for (const auto& [key, known] : m_Actions->Entries())
            if (known == action) return key;
        return -1;
    }
    void Clear() { m_Actions->Clear(); } // at once; the keys go on

    void Invoke(T... data) const {
        for (const auto& [key, action] : m_Actions->Entries()) action(data...);
    }
    void Invoke(int key, T... data) const {
        if (const Action* action = m_Actions->Find(key)) (*action)(data...);
    }

    // A cursor for calls step by step: it moves on after each one. The first form only places it.
    Action Next(int key) {
        m_CurKey = key;
        const Action* action = m_Actions->Find(key);
        return action ? *action : Action();
    }
    void Next(T... data) requires(!std::is_same_v<std::tuple<T...>, std::tuple<int>>) {
        Invoke(m_CurKey, data...);
        ++m_CurKey;
    }

    int Length() const { return m_Actions->Count(); }

private:
    std::shared_ptr<SlotMap<int, Action>> m_Actions = std::make_shared<SlotMap<int, Action>>();
    int m_AddKey = 0, m_CurKey = 0;
};

} // namespace game
