#pragma once

#include "game/foundation/callbacks/KeyedActions.h"

namespace game::Util {

// Functions that give a value, under keys 0, 1, 2, ... or the caller's. A removed one stays in the walks
// until the end of the scheduler's next update. Errors reach the caller.
template <class T>
class FuncList {
public:
    using Function = Callback<T()>;

    int Add(Function function) {
        Add(m_AddKey, std::move(function));
        return m_AddKey++;
    }
    void Add(int key, Function function) {
        m_Data->functions.Set(key, std::move(function));
        m_Data->Renew();
    }
    bool Remove(int key) {
        CallAtUpdateEnd([data = std::weak_ptr(m_Data)] {
            if (const auto living = data.lock()) living->Renew();
        });
        return m_Data->functions.Remove(key);
    }
    bool Remove(const Function& function) { return Remove(GetVkey(function)); }
    int GetVkey(const Function& function) const { // -1 when there is none
        for (const auto& [key, known] : m_Data->functions.Entries())
            if (known == function) return key;
        return -1;
    }

    T Invoke(int key) const { // the default value when there is none
        const Function* function = m_Data->functions.Find(key);
        return function ? (*function)() : T();
    }
    // From the last to the first; the receiver gets each one's position and value.
    void Invoke(const Callback<void(int, T)>& receiver) const {
        const auto walk = m_Data->walk;
        for (int i = int(walk.size()); i-- > 0;) receiver(i, walk[size_t(i)].second());
    }

private:
    struct Data {
        SlotMap<int, Function> functions;
        std::vector<std::pair<int, Function>> walk;
        void Renew() { walk = functions.Entries(); }
    };
    std::shared_ptr<Data> m_Data = std::make_shared<Data>();
    int m_AddKey = 0;
};

} // namespace game::Util
