/*
 * Keeps callbacks in one vector that serves both as a list walked backwards and as a chain with a
 * cursor.
 */
#include "game/foundation/callbacks/ActionList.h"

#include <algorithm>

#include "engine/base/Error.h"

namespace game {

int ActionList<>::Add(Action action) {
    m_Actions.push_back(std::move(action));
    return m_AddKey++;
}

bool ActionList<>::Remove(const Action& action) {
    const auto found = std::ranges::find(m_Actions, action);
    if (found == m_Actions.end()) return false;
    m_Actions.erase(found);
    return true;
}

void ActionList<>::Clear() { *this = {}; }

void ActionList<>::Next() {
    if (m_CurKey >= m_Actions.size()) throw Error("the chain has no step left");
    m_Actions[m_CurKey]();
    // Moves on only once the step has returned, so a step that throws is called again by the
    // following Next.
    ++m_CurKey;
}

void ActionList<>::Invoke() const {
    // The size is tested again before each call, since a callback may shrink the vector during the
    // walk.
    for (size_t i = m_Actions.size(); i-- > 0;)
        if (i < m_Actions.size()) m_Actions[i]();
}

} // namespace game
