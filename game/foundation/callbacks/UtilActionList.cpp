/*
 * Runs keyed callbacks from the newest slot to the oldest, or singly by key. Plain lists log a
 * callback's error and keep it, while object lists drop an entry that fails or whose object is
 * gone. Both hand out rising keys, which start again at 0 after Clear.
 */
#include "game/foundation/callbacks/UtilActionList.h"

#include <ranges>

#include "game/foundation/UtilSys.h"

namespace game::Util {

int ActionList<>::Add(Action action) {
    m_Actions.Set(m_AddKey, std::move(action));
    return m_AddKey++;
}

int ActionList<>::GetVkey(const Action& action) const {
    for (const auto& [key, known] : m_Actions.Entries())
        if (known == action) return key;
    // The keys handed out start at 0, so -1 can't be one of them.
    return -1;
}

// Assigning a fresh list resets the key counter and the cursor along with the entries.
void ActionList<>::Clear() { *this = {}; }

void ActionList<>::Invoke() const {
    const auto walk = m_Actions.Entries();
    for (const auto& [key, action] : std::views::reverse(walk)) UtilSys::toInvoke(action);
}

void ActionList<>::Invoke(int key) {
    if (const Action* action = m_Actions.Find(key)) (*action)();
}

ActionList<>::Action ActionList<>::Next(int key) {
    m_CurKey = key;
    const Action* action = m_Actions.Find(key);
    return action ? *action : Action();
}

void ActionList<>::Next() {
    Invoke(m_CurKey);
    // After Next(3) has placed the cursor, Next() calls key 3 and leaves it at 4. If that callback
    // throws, it stays at 3.
    ++m_CurKey;
}

int ActionObjList::Add(const Ref<Referable>& obj, Action ev) {
    Add(m_AddKey, obj, std::move(ev));
    return m_AddKey++;
}

void ActionObjList::Clear() { *this = {}; }

void ActionObjList::Invoke() {
    const auto walk = m_Actions.Entries();
    // The object is tested first, so a missing one is never dereferenced. Remove changes the map,
    // not the walk.
    for (const auto& [key, action] : std::views::reverse(walk))
        if (!action.obj || !action.ev.Try(action.obj, *action.obj)) Remove(key);
}

ActionObjList::Action ActionObjList::Next(int key) const {
    const ActionObj* found = m_Actions.Find(key);
    return found ? found->ev : Action();
}

void ActionObjList::Invoke(int key) {
    const ActionObj* found = m_Actions.Find(key);
    if (!found || !found->obj) return;
    // Works on a copy, because the callback may remove its own entry, to which found points.
    const ActionObj action = *found;
    action.ev(*action.obj);
}

} // namespace game::Util
