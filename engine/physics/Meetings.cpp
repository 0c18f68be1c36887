/*
 * Finds which colliders have begun or ceased to meet and tells the components that listen. Look()
 * stamps the meetings it sees with m_Look, makes new ones for unknown pairs, and then ends those
 * with an old stamp that no longer hold. Contacts come from Box2D, triggers from the tree and an
 * exact overlap test. Deliver() tells ends, beginnings and stays, in that order. A meeting waits
 * in m_New until its beginning is told, then lives in m_All, and goes to m_Over when it ends.
 * Handlers can end meetings while others are being told, so isOver is read again between calls.
 */
#include "engine/physics/Meetings.h"

#include <box2d/b2_body.h>
#include <box2d/b2_contact.h>
#include <box2d/b2_fixture.h>

#include <algorithm>

#include "engine/object/World.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Convert.h"
#include "engine/physics/LiveBody.h"
#include "engine/physics/LiveCollider.h"
#include "engine/physics/MeetingRules.h"
#include "engine/physics/Sweep.h"
#include "engine/type/TypeInfo.h"

namespace engine::physics {

namespace {

// Box2D lets things rest up to 0.02 apart. When it drops a contact for another reason than distance, such as
// a new type or shape, the two still touch.
constexpr float kContactGap = 0.03f;

LiveCollider& Owner(b2Fixture& fixture) {
    return *reinterpret_cast<LiveCollider*>(fixture.GetUserData().pointer);
}

Vector2 FirstPoint(const b2Contact& contact) {
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    // The first point is meaningful only while the contact touches, which SeeContacts() checks
    // before.
    return FromBox(manifold.points[0]);
}

bool StillTouch(const Meeting& meeting) {
    const LiveCollider &a = *meeting.live[0], &b = *meeting.live[1];
    // The rules are asked again, since kind, layer, ignoring or joints may have changed after the
    // meeting began.
    return !a.IsTrigger() && !b.IsTrigger() && MayTouch(a, b) && !AreJoined(a, b) &&
           Overlap(a.WorldOutline(), b.WorldOutline(), kContactGap);
}

Meeting* Find(LiveCollider& a, LiveCollider& b, bool isContact) {
    // The shorter list is searched: for a floor with 200 meetings and a ball with 2, at most two
    // links are looked at.
    const bool swap = a.Meetings().size() > b.Meetings().size();
    LiveCollider &quiet = swap ? b : a, &busy = swap ? a : b;
    for (const MeetingLink& link : quiet.Meetings())
        if (link.other == &busy && link.isContact == isContact) return link.meeting.get();
    return nullptr;
}

// Telling

struct Hooks {
    Hook begin, stay, end;
};
constexpr Hooks kContactHooks{Hook::ContactBegin, Hook::ContactStay, Hook::ContactEnd};
constexpr Hooks kTriggerHooks{Hook::TriggerEnter, Hook::TriggerStay, Hook::TriggerExit};

const Hooks& HooksOf(const Meeting& meeting) { return meeting.isContact ? kContactHooks : kTriggerHooks; }

void Call(Component& component, Hook hook, const Meeting& meeting, int side) {
    Collider& other = *meeting.colliders[1 - side];
    if (hook == Hook::TriggerEnter) return component.OnTriggerEnter(other);
    if (hook == Hook::TriggerStay) return component.OnTriggerStay(other);
    if (hook == Hook::TriggerExit) return component.OnTriggerExit(other);
    const Ref<Collider>& own = meeting.colliders[side];
    // The point is the one from the beginning; later looks do not renew it, so stay and end report
    // it too.
    const Contact contact{own, other, own->Body(), other.Body(), meeting.point};
    if (hook == Hook::ContactBegin) return component.OnContactBegin(contact);
    if (hook == Hook::ContactStay) return component.OnContactStay(contact);
    component.OnContactEnd(contact);
}

void Tell(Component& component, Hook hook, const Meeting& meeting, int side) {
    const auto call = [&](Component& listener) { Call(listener, hook, meeting, side); };
    World::Current().Deliver(component, hook, call, hook == HooksOf(meeting).end);
}

// The components of one side that have one of the hooks: the collider's object's, then its body's object's.
std::vector<Ref<Component>> Listeners(const LiveCollider& collider, HookMask hooks) {
    // Collected before the first call, as references that can turn null, because a handler may
    // remove components while the caller goes through them.
    std::vector<Ref<Component>> listeners;
    const auto add = [&](const SceneObject& object) {
        if (!(object.Hooks() & hooks)) return;
        for (const auto& component : object.Components())
            if (component->DynamicType().Hooks() & hooks) listeners.push_back(*component);
    };
    add(collider.Object());
    // Without this test a collider on the body's own object would have its listeners told twice.
    if (&collider.Owner() != &collider.Object()) add(collider.Owner());
    return listeners;
}

void TellBeginning(Meeting& meeting) {
    const Hooks& hooks = HooksOf(meeting);
    for (int side : {0, 1}) {
        if (meeting.isOver) return;
        for (const Ref<Component>& listener :
             Listeners(*meeting.live[side], Bit(hooks.begin) | Bit(hooks.end))) {
            if (meeting.isOver) return;
            if (!listener || !listener->IsActive()) continue;
            // Listed before the call, so that a handler that ends the meeting gets its end as
            // well. Those not reached by then hear neither beginning nor end.
            meeting.listeners.push_back({listener, side});
            Tell(*listener, hooks.begin, meeting, side);
        }
    }
}

bool WantsStay(const std::shared_ptr<Meeting>& meeting) {
    if (meeting->isOver) return false;
    const LiveCollider &a = *meeting->live[0], &b = *meeting->live[1];
    return (a.Object().Hooks() | a.Owner().Hooks() | b.Object().Hooks() | b.Owner().Hooks()) &
           Bit(HooksOf(*meeting).stay);
}

void TellStay(const Meeting& meeting) {
    const Hook hook = HooksOf(meeting).stay;
    for (int side : {0, 1}) {
        if (meeting.isOver) return;
        for (const Ref<Component>& listener : Listeners(*meeting.live[side], Bit(hook)))
            if (listener && !meeting.isOver) Tell(*listener, hook, meeting, side);
    }
}

// A handler may destroy one of the two, which tells the rest within its call.
void TellEnd(Meeting& meeting) {
    while (meeting.toldEnd < meeting.listeners.size()) {
        // The count goes up before the call. With three listeners, if the first one's handler
        // brings TellEnd() here again, that inner call tells the second and third, and the outer
        // loop then finds none left.
        const Meeting::Listener listener = meeting.listeners[meeting.toldEnd++];
        if (listener.component && meeting.colliders[0] && meeting.colliders[1])
            Tell(*listener.component, HooksOf(meeting).end, meeting, listener.side);
    }
}

bool IsTold(const std::shared_ptr<Meeting>& meeting) { return meeting->toldEnd == meeting->listeners.size(); }

constexpr auto kInOrder = [](const auto& a, const auto& b) { return a->order < b->order; };

} // namespace

void Meetings::Look(const std::vector<LiveCollider*>& changed, const std::vector<LiveBody*>& awake,
                    const ColliderTree& tree) {
    // This makes all earlier stamps old at once. Everything must be seen before EndLost() runs,
    // and m_IsChanged has to stay set until Look() is done.
    ++m_Look;
    for (LiveBody* body : awake)
        if (body->IsDynamic()) SeeContacts(*body);
    for (LiveCollider* collider : changed) SeeTriggers(*collider, tree);
    for (LiveCollider* collider : changed) EndLost(*collider);
    // Box2D notices a parting one step late, when the body may stand still again.
    for (LiveBody* body : awake)
        for (LiveCollider* collider : body->Colliders())
            if (body->IsDynamic() && !collider->m_IsChanged) EndLost(*collider);
}

void Meetings::EndLost(LiveCollider& collider) {
    // Backwards, because End() erases the link at i and moves those after it.
    for (size_t i = collider.Meetings().size(); i-- > 0;) {
        const Shared& meeting = collider.Meetings()[i].meeting;
        if (meeting->seen == m_Look) continue;
        // Triggers were looked for only around what changed.
        if (meeting->isContact ? !StillTouch(*meeting) : collider.m_IsChanged) End(meeting);
    }
}

void Meetings::SeeContacts(LiveBody& body) {
    for (b2ContactEdge* edge = body.Box().GetContactList(); edge; edge = edge->next) {
        b2Contact& contact = *edge->contact;
        if (!contact.IsTouching()) continue;
        LiveCollider &a = Owner(*contact.GetFixtureA()), &b = Owner(*contact.GetFixtureB());
        // Two colliders can share several contacts, one for each pair of fixtures; the first makes
        // the meeting and the rest only stamp it.
        if (Meeting* known = Find(a, b, true))
            known->seen = m_Look;
        else
            See(a, b, true, FirstPoint(contact));
    }
}

void Meetings::SeeTriggers(LiveCollider& collider, const ColliderTree& tree) {
    if (collider.WorldOutline().kind == Outline::Kind::Nothing) return;
    m_Found.clear();
    tree.Find(collider.Bounds(), true, m_Found);
    // Solid colliders are searched for only around a trigger, as two solid ones make no trigger
    // meeting.
    if (collider.IsTrigger()) tree.Find(collider.Bounds(), false, m_Found);
    for (LiveCollider* other : m_Found) {
        if (!MayMeet(collider, *other)) continue;
        Meeting* known = Find(collider, *other, false);
        // When both of a pair have changed, the second search stops here and spares the overlap
        // test.
        if (known && known->seen == m_Look) continue;
        if (!Overlap(collider.WorldOutline(), other->WorldOutline())) continue;
        if (known)
            known->seen = m_Look;
        else
            See(collider, *other, false, {});
    }
}

void Meetings::See(LiveCollider& a, LiveCollider& b, bool isContact, Vector2 point) {
    // Sides and order follow the ids, not who was found first: 7 and 3 give {3, 7} either way, so
    // telling keeps a steady order.
    const bool swap = a.Component().Id() > b.Component().Id();
    LiveCollider &first = swap ? b : a, &second = swap ? a : b;
    const auto meeting = std::make_shared<Meeting>();
    meeting->colliders[0] = first.Component();
    meeting->colliders[1] = second.Component();
    meeting->live[0] = &first;
    meeting->live[1] = &second;
    meeting->isContact = isContact;
    meeting->seen = m_Look;
    meeting->point = point;
    meeting->order = {first.Component().Id(), second.Component().Id()};
    a.Meetings().push_back({&b, isContact, meeting});
    b.Meetings().push_back({&a, isContact, meeting});
    m_New.push_back(meeting);
}

void Meetings::End(const Shared& ended) {
    const Shared meeting = ended; // the lists may hold the last other one
    meeting->isOver = true;
    for (LiveCollider* live : meeting->live)
        std::erase_if(live->Meetings(), [&](const MeetingLink& link) { return link.meeting == meeting; });
    // A meeting still in m_New has no place of its own yet, hence the comparison. The last one
    // fills the gap: with five in m_All, ending place 1 moves the one from place 4 there, and its
    // place must follow.
    if (meeting->place < m_All.size() && m_All[meeting->place] == meeting) {
        m_All.back()->place = meeting->place;
        m_All[meeting->place] = std::move(m_All.back());
        m_All.pop_back();
    }
    m_Over.push_back(meeting);
}

void Meetings::End(LiveCollider& collider) {
    while (!collider.Meetings().empty()) End(collider.Meetings().back().meeting);
}

void Meetings::Deliver() {
    DeliverEnds();
    // No handler may cause a Look() here, since See() would add to m_New during the loop. New
    // meetings join the staying ones only in TakeNew(), so their first stay comes with the next
    // delivery.
    std::ranges::sort(m_New, kInOrder);
    for (const Shared& meeting : m_New) TellBeginning(*meeting);
    TellStays();
    TakeNew();
}

// Most meetings have nobody who listens to them in every step.
void Meetings::TellStays() {
    if (m_StayListeners != World::Current().StayListeners()) ChooseStaying();
    for (const Shared& meeting : m_Staying) TellStay(*meeting);
    // Ended ones are dropped only after the loop, since handlers can end meetings while it runs.
    std::erase_if(m_Staying, [](const Shared& meeting) { return meeting->isOver; });
}

void Meetings::ChooseStaying() {
    m_StayListeners = World::Current().StayListeners();
    m_Staying.clear();
    std::ranges::copy_if(m_All, std::back_inserter(m_Staying), WantsStay);
    // End() fills gaps from the back, so m_All is in no useful order.
    std::ranges::sort(m_Staying, kInOrder);
}

void Meetings::TakeNew() {
    for (const Shared& meeting : m_New) {
        if (meeting->isOver) continue;
        meeting->place = m_All.size();
        m_All.push_back(meeting);
        if (WantsStay(meeting))
            m_Staying.insert(std::ranges::upper_bound(m_Staying, meeting, kInOrder), meeting);
    }
    m_New.clear();
}

void Meetings::DeliverEnds() {
    m_IsDelivering = true;
    size_t sorted = 0;
    for (size_t i = 0; i < m_Over.size(); ++i) {
        // Handlers may add ends, which are sorted as a batch of their own. With three at first and
        // two added meanwhile, i reaches 3, the last two are sorted, and those already told stay
        // in place.
        if (i == sorted) {
            std::sort(m_Over.begin() + i, m_Over.end(), kInOrder);
            sorted = m_Over.size();
        }
        const Shared meeting = m_Over[i];
        TellEnd(*meeting);
    }
    m_Over.clear();
    m_IsDelivering = false;
}

void Meetings::DeliverEndsOf(const Collider& collider) {
    // Within another delivery nothing may be erased, because the outer loop still counts through
    // m_Over. Only the outermost call clears up.
    const bool outermost = !std::exchange(m_IsDelivering, true);
    for (size_t i = 0; i < m_Over.size(); ++i) {
        const Shared meeting = m_Over[i];
        if (meeting->colliders[0] == &collider || meeting->colliders[1] == &collider) TellEnd(*meeting);
    }
    if (!outermost) return;
    // Ends of other colliders stay for DeliverEnds(); a meeting without listeners counts as told.
    std::erase_if(m_Over, IsTold);
    m_IsDelivering = false;
}

} // namespace engine::physics
