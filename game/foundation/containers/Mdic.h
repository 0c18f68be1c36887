#pragma once

#include "game/foundation/UtilSys.h"
#include "game/foundation/containers/SlotMap.h"

namespace game::Util {

// A map that is walked in the order of its entries, and hands out its keys and values without allocating.
template <class T1, class T2>
class Mdic : public SlotMap<T1, T2> {
public:
    // Written anew by the next call.
    const std::vector<T1>& KeyArray() {
        m_Keys.clear();
        this->Visit([&](const T1& key, const T2&) { m_Keys.push_back(key); });
        return m_Keys;
    }
    const std::vector<T2>& ValueArray() {
        m_Values.clear();
        this->Visit([&](const T1&, const T2& value) { m_Values.push_back(value); });
        return m_Values;
    }

    // The walks go over what was there at their begin. Errors of the first one's action reach the caller.
    void For(const Callback<void(T1, T2)>& action) const {
        for (const auto& [key, value] : this->Entries()) UtilSys::toInvoke(action, key, value);
    }
    void ForValue(const Callback<void(T2)>& action) const {
        for (const auto& [key, value] : this->Entries()) UtilSys::toInvoke(action, value);
    }
    void ForKey(const Callback<void(T1)>& action) const {
        for (const auto& [key, value] : this->Entries()) UtilSys::toInvoke(action, key);
    }

private:
    std::vector<T1> m_Keys;
    std::vector<T2> m_Values;
};

} // namespace game::Util
