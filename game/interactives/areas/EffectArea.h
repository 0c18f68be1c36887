#pragma once

#include <algorithm>
#include <vector>

#include "engine/physics/Collider.h"
#include "game/foundation/Names.h"

namespace game {

// Who is inside a trigger. One that comes with several colliders, as the robot does, counts once.
template <class T>
class Visitors {
public:
    bool Has(const Ref<T>& visitor) const { return std::ranges::find(m_Entries, visitor) != m_Entries.end(); }
    void Forget(const Ref<T>& visitor) { std::erase(m_Entries, visitor); }
    void Clear() { m_Entries.clear(); }

    // True for its first collider.
    bool Enter(const Ref<T>& visitor) {
        Forget(nullptr);
        const bool isNew = !Has(visitor);
        m_Entries.push_back(visitor);
        return isNew;
    }

    // True for its last one.
    bool Leave(const Ref<T>& visitor) {
        const auto entry = std::find(m_Entries.rbegin(), m_Entries.rend(), visitor);
        if (entry == m_Entries.rend()) return false;
        m_Entries.erase(std::next(entry).base());
        return !Has(visitor);
    }

    // Those that still exist, in the order in which they came.
    std::vector<Ref<T>> All() const {
        std::vector<Ref<T>> all;
        for (const Ref<T>& entry : m_Entries)
            if (entry && std::ranges::find(all, entry) == all.end()) all.push_back(entry);
        return all;
    }

private:
    std::vector<Ref<T>> m_Entries; // one a collider
};

// A trigger that does one thing to each T that comes in. Switched off, it lets all of them leave.
template <class T>
class EffectArea : public Component {
protected:
    // For whom the collider stands; empty when it does not count.
    virtual Ref<T> VisitorOf(Collider& other) const { return other.Get<T>(); }
    virtual void Enter(T&) {}
    virtual void Leave(T&) {}

    void OnTriggerEnter(Collider& other) override {
        if (const Ref<T> visitor = VisitorOf(other); visitor && m_Inside.Enter(visitor)) Enter(*visitor);
    }
    void OnTriggerExit(Collider& other) override {
        if (const Ref<T> visitor = VisitorOf(other); visitor && m_Inside.Leave(visitor)) Leave(*visitor);
    }
    void OnDisabled() override {
        for (const Ref<T>& visitor : std::exchange(m_Inside, {}).All())
            if (!visitor->Object().IsDestroyed()) Leave(*visitor);
    }

    Visitors<T> m_Inside;
};

// The T on the parent of a collider that lies on this layer: how detection colliders name their owner.
template <class T>
Ref<T> OwnerOn(int layer, const Collider& collider) {
    return collider.Object().Layer() == layer ? collider.Object().GetOnParent<T>() : nullptr;
}

} // namespace game
