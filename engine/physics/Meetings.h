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
    Ref<Collider> colliders[2]; // the older one first
    LiveCollider* live[2]{};    // not to be used when it is over
    bool isContact = false;
    std::pair<uint64_t, uint64_t> order; // the colliders' ids
    size_t place = 0;                    // in the list of all
    bool isOver = false;
    uint32_t seen = 0; // when they were last found together
    Vector2 point;
    std::vector<Listener> listeners; // who heard of the beginning, and so will hear of the end
    size_t toldEnd = 0;              // so many of them
};

// What a collider knows of one of its meetings.
struct MeetingLink {
    LiveCollider* other;
    bool isContact;
    std::shared_ptr<Meeting> meeting;
};

// Knows who meets whom, and tells both sides: all ends, then all beginnings, then what goes on.
class Meetings {
public:
    // After a step. Only colliders that changed, and bodies that were awake, can have new or lost meetings.
    void Look(const std::vector<LiveCollider*>& changed, const std::vector<LiveBody*>& awake,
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
    void EndLost(LiveCollider& collider);
    void End(const Shared& meeting);
    void TellStays();
    void ChooseStaying();
    void TakeNew();

    uint32_t m_Look = 0;
    bool m_IsDelivering = false;
    std::vector<Shared> m_All;
    std::vector<Shared> m_New;
    std::vector<Shared> m_Over;    // not yet told
    std::vector<Shared> m_Staying; // in order: those in which somebody wants to hear that it goes on
    uint32_t m_StayListeners = 0;  // World::StayListeners when they were chosen
    std::vector<LiveCollider*> m_Found;
};

} // namespace engine::physics
