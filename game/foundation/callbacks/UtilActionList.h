#pragma once

#include "game/foundation/callbacks/KeyedActions.h"

namespace game::Util {

// Callbacks under keys that the list hands out: 0, 1, 2, ... ActionList<> has no arguments; see the end for
// the others. The game's own ActionList (without Util) follows other rules.
template <class... T>
class ActionList;

// Called in slot order from the last to the first, so the newest comes first. The walk keeps what it began
// with: what joins or leaves meanwhile does so from the next one on. Errors are logged and end only their
// callback, which stays.
template <>
class ActionList<> {
public:
    using Action = Callback<void()>;

    int Add(Action action);
    void Add(int key, Action action) { m_Actions.Set(key, std::move(action)); }
    bool Remove(int key) { return m_Actions.Remove(key); }
    bool Remove(const Action& action) { return m_Actions.Remove(GetVkey(action)); }
    int GetVkey(const Action& action) const; // -1 when there is none
    void Clear();                            // the keys begin at 0 again

    void Invoke() const;
    void Invoke(int key); // an error reaches the caller
    // A cursor for calls step by step: it moves on after each one. A key without a callback is a step too.
    Action Next(int key);
    void Next();

private:
    SlotMap<int, Action> m_Actions;
    int m_AddKey = 0, m_CurKey = 0;
};

template <class T, class... More>
class ActionList<T, More...> : public KeyedActions<T, More...> {};

// Callbacks that belong to an object and get it. They leave when the object is gone or when they fail; the
// walk is that of ActionList<>.
class ActionObjList {
public:
    using Action = Callback<void(Referable&)>;

    struct ActionObj {
        Ref<Referable> obj;
        Action ev;
    };

    int Add(const Ref<Referable>& obj, Action ev);
    int Add(const ActionObj& action) { return Add(action.obj, action.ev); }
    void Add(int key, const Ref<Referable>& obj, Action ev) { m_Actions.Set(key, {obj, std::move(ev)}); }
    bool Remove(int key) { return m_Actions.Remove(key); }
    void Clear();

    void Invoke();
    void Invoke(int key);       // an error reaches the caller
    Action Next(int key) const; // the callback under this key; empty when there is none

private:
    SlotMap<int, ActionObj> m_Actions;
    int m_AddKey = 0;
};

} // namespace game::Util
