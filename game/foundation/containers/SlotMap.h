#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/object/Ref.h"
#include "game/foundation/Names.h"

namespace game {

// A map that keeps its entries in slots: an addition takes the slot that was freed last, or a new one at the
// end. Whoever walks it gets this order, and walks a copy, so that entries may come and go meanwhile.
template <class K, class V>
class SlotMap {
public:
    using Entry = std::pair<K, V>;

    bool Has(const K& key) const { return m_Places.contains(key); }
    V* Find(const K& key) { return const_cast<V*>(std::as_const(*this).Find(key)); }
    const V* Find(const K& key) const { // null when there is none
        const auto place = m_Places.find(key);
        return place == m_Places.end() ? nullptr : &m_Slots[place->second]->second;
    }
    void Set(const K& key, V value) { // a known key keeps its slot
        if (V* known = Find(key)) {
            *known = std::move(value);
            return;
        }
        if (m_Free.empty()) {
            m_Free.push_back(m_Slots.size());
            m_Slots.emplace_back();
        }
        const size_t slot = m_Free.back();
        m_Free.pop_back();
        m_Slots[slot].emplace(key, std::move(value));
        m_Places.emplace(key, slot);
    }
    bool Remove(const K& key) {
        const auto place = m_Places.find(key);
        if (place == m_Places.end()) return false;
        m_Slots[place->second].reset();
        m_Free.push_back(place->second);
        m_Places.erase(place);
        return true;
    }
    void Clear() { *this = {}; }

    int Count() const { return int(m_Places.size()); }
    std::vector<Entry> Entries() const {
        std::vector<Entry> entries;
        entries.reserve(m_Places.size());
        Visit([&](const K& key, const V& value) { entries.emplace_back(key, value); });
        return entries;
    }
    // Without a copy: the visitor leaves the map as it is.
    template <class F>
    void Visit(const F& visitor) const {
        for (const std::optional<Entry>& slot : m_Slots)
            if (slot) visitor(slot->first, slot->second);
    }

private:
    template <class T>
    struct Less : std::less<T> {};
    template <class T>
    struct Less<Ref<T>> : ByIdentity {};

    std::vector<std::optional<Entry>> m_Slots;
    std::vector<size_t> m_Free; // the one freed last at the end
    std::map<K, size_t, Less<K>> m_Places;
};

} // namespace game
