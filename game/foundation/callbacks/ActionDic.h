#pragma once

#include "game/foundation/callbacks/KeyedActions.h"

namespace game {

// Callbacks under keys of any kind, such as the one who rides on a platform: ActionDic<Ref<IFollow>,
// Ref<Transform>, Vector2>. They are called in slot order, first to last; errors reach the caller.
template <class K, class... T>
class ActionDic {
public:
    using Action = Callback<void(T...)>;

    void Add(const K& key, Action action) { m_Actions->Set(key, std::move(action)); }
    // It is carried out at the end of the scheduler's frame update, whatever the key holds by then.
    void Remove(const K& key) {
        CallAtUpdateEnd([actions = std::weak_ptr(m_Actions), key] {
            if (const auto living = actions.lock()) living->Remove(key);
        });
    }
    void Clear() { m_Actions->Clear(); } // at once

    void Invoke(T... data) const {
        for (const auto& [key, action] : m_Actions->Entries()) action(data...);
    }

    int Length() const { return m_Actions->Count(); }

private:
    std::shared_ptr<SlotMap<K, Action>> m_Actions = std::make_shared<SlotMap<K, Action>>();
};

} // namespace game
