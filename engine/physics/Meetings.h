#pragma once

#include <memory>
#include <vector>

#include "engine/physics/Contact.h"

namespace engine::physics {

class ColliderTree;
class LiveBody;
class LiveCollider;

// Two colliders that touch (both solid) or overlap (one is a trigger).
struct Meeting {
    struct Listener {
        Ref<Component> component;
        int side;
    };

    bool IsContact() const { return isContact; }
    std::pair<uint64_t, uint64_t> Order() const { return {colliders[0].Identity(), colliders[1].Identity()}; }

    Ref<Collider> colliders[2]; // the older one first
    LiveCollider* live[2]{};    // not to be used when it is over
    bool isContact = false;
    bool isOver = false;
    uint32_t seen = 0; // when they were last found together
    Vector2 point;
    std::vector<Listener> listeners; // who heard of the beginning, and so will hear of the end
    size_t toldEnd = 0;              // so many of them
};

// Knows who meets whom, and tells both sides: all ends, then all beginnings, then what goes on.
class Meetings {
public:
    // After a step. Only colliders that changed, and bodies that were awake, can have new or lost meetings.
    void Look(const std::vector<LiveCollider*>& changed, const std::vector<LiveBody*>& bodies,
              const ColliderTree& tree);
    void End(LiveCollider& collider); // it leaves

    // Handlers may change anything meanwhile.
    void Deliver();
    void DeliverEnds();
    void DeliverEndsOf(const Collider& collider);

private:
    using Shared = std::shared_ptr<Meeting>;

    void SeeContacts(LiveBody& body);
    void SeeTriggers(LiveCollider& collider, const ColliderTree& tree);
    void See(LiveCollider& a, LiveCollider& b, bool isContact, Vector2 point);
    void End(const Shared& meeting);

    uint32_t m_Look = 0;
    std::vector<Shared> m_All; // in order
    std::vector<Shared> m_New;
    std::vector<Shared> m_Over; // not yet told
    std::vector<LiveCollider*> m_Found;
};

} // namespace engine::physics
