#pragma once

#include "game/foundation/callbacks/KeyedActions.h"

namespace game {

// The game's own lists of callbacks; those of Util follow other rules. With arguments they are keyed:
// ActionList<bool>, ActionList<IInteractive&>.
template <class... T>
class ActionList : public KeyedActions<T...> {};

// Without arguments it is a list in order, and a chain of steps: Next calls the first one, and each step has
// Next called when it is over.
template <>
class ActionList<> {
public:
    using Action = Callback<void()>;

    int Count() const { return int(m_Actions.size()); }
    int Add(Action action); // returns how many were added before it
    bool Remove(const Action& action);
    void Clear();

    // Throws when there is no step left. Not to be called from inside the step itself.
    void Next();
    // From the last to the first. One may remove itself meanwhile; errors reach the caller.
    void Invoke() const;

private:
    std::vector<Action> m_Actions;
    int m_AddKey = 0;
    size_t m_CurKey = 0;
};

} // namespace game
