/*
 * Keeps a Box2D world in step with the active bodies, colliders and joints, and carries the
 * results of its steps back to them. Changes collect in stale lists, which Settle works off before
 * a step or before poses are shown. Leaving takes the Box2D side away at once. Step settles,
 * drives bodies, runs Box2D, writes back, and then has the meetings looked at and delivered. Bare
 * pointers in Box2D's user data lead from its fixtures, joints and bodies back to the live parts
 * and components.
 */
#include "engine/physics/Simulation.h"

#include <box2d/b2_body.h>
#include <box2d/b2_fixture.h>
#include <box2d/b2_joint.h>
#include <box2d/b2_world.h>
#include <box2d/b2_world_callbacks.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/physics/MeetingRules.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"

namespace engine::physics {

namespace {

const b2Vec2 kGravity(0, -9.81f);
// A mass of 14 on a rope of 12 links stretches it by 2 %; with half as many by 5 %.
constexpr int kVelocityRounds = 16, kPositionRounds = 6;

// Box2D asks here whether two fixtures may make a contact. Both must carry their LiveCollider in
// their user data, since it is read back without a check.
class Filter final : public b2ContactFilter {
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override {
        const auto owner = [](b2Fixture* fixture) {
            return reinterpret_cast<const LiveCollider*>(fixture->GetUserData().pointer);
        };
        return MayTouch(*owner(a), *owner(b));
    }
};

Joint& JointOf(b2Joint& joint) { return *reinterpret_cast<Joint*>(joint.GetUserData().pointer); }

std::unique_ptr<Simulation> current;

// Makes the Place when the first component of an object enters. The transform keeps a bare pointer
// to it, and LeavePlace deletes it again.
Place& PlaceOf(Component& component) {
    Transform& transform = component.GetTransform();
    if (!transform.PhysicsPlace()) transform.SetPhysicsPlace(new Place);
    return *transform.PhysicsPlace();
}

// Lets the change take one component out, then deletes the Place if no body, collider or joint is
// left in it. Without a Place the call does nothing.
template <class Change>
void LeavePlace(Component& component, const Change& change) {
    Transform& transform = component.GetTransform();
    Place* place = transform.PhysicsPlace();
    if (!place) return;
    change(*place);
    if (place->body || !place->colliders.empty() || !place->joints.empty()) return;
    transform.SetPhysicsPlace(nullptr);
    delete place;
}

} // namespace

Simulation& Simulation::Current() {
    if (!current) {
        current = std::make_unique<Simulation>();
        AtRunEnd([] { current.reset(); });
    }
    return *current;
}

// Box2D keeps a bare pointer to the filter. m_Filter is declared before m_Box and so is destroyed
// after it, which keeps the pointer valid as long as the world exists.
Simulation::Simulation() : m_Filter(std::make_unique<Filter>()), m_Box(std::make_unique<b2World>(kGravity)) {
    m_Box->SetContactFilter(m_Filter.get());
}
// Stands here because the header only declares b2World and b2ContactFilter, and unique_ptr needs
// the full types to delete them.
Simulation::~Simulation() = default;

// Coming and going

void Simulation::Enter(RigidBody& body) {
    PlaceOf(body).body = &body;
    Touch(body);
    TouchBelow(body.Object());
}
void Simulation::Enter(Collider& collider) {
    PlaceOf(collider).colliders.push_back(&collider);
    Touch(collider);
}
void Simulation::Enter(Joint& joint) {
    PlaceOf(joint).joints.push_back(&joint);
    Touch(joint);
}

void Simulation::Leave(RigidBody& body) {
    // If another body has taken the place meanwhile, that one stays.
    LeavePlace(body, [&](Place& place) { place.body = place.body == &body ? nullptr : place.body; });
    TakeOut(body);
    TouchBelow(body.Object()); // its colliders may belong to a body further above now
}
void Simulation::Leave(Collider& collider) {
    LeavePlace(collider, [&](Place& place) { std::erase(place.colliders, &collider); });
    collider.m_Live.reset();
}
void Simulation::Leave(Joint& joint) {
    LeavePlace(joint, [&](Place& place) { std::erase(place.joints, &joint); });
    Disconnect(joint);
}

void Simulation::TakeOut(RigidBody& body) {
    if (!body.m_Live) return;
    // Takes the first edge anew each time, because Disconnect destroys the joint and its edges
    // with it. The touched joint is looked at again in the next Settle and can then wait for the
    // body to return.
    while (const b2JointEdge* edge = body.m_Live->Box().GetJointList()) {
        Joint& joint = JointOf(*edge->joint);
        Touch(joint);
        Disconnect(joint);
    }
    while (!body.m_Live->Colliders().empty()) {
        Collider& collider = body.m_Live->Colliders().back()->Component();
        Touch(collider);
        collider.m_Live.reset();
    }
    // These lists hold bare pointers, so the entries go before the live body does.
    std::erase_if(m_Bodies, [&](const Body& other) { return other.live == body.m_Live.get(); });
    std::erase(m_Interpolated, body.m_Live.get());
    std::erase(m_Unweighed, body.m_Live.get());
    std::erase(m_Driven, body.m_Live.get());
    body.m_Live.reset();
}

void Simulation::Forget(LiveCollider& collider) {
    m_Meetings.End(collider);
    std::erase(m_Colliders, &collider);
    if (collider.m_IsChanged) std::erase(m_Changed, &collider);
}

void Simulation::TouchBelow(const SceneObject& object) {
    for (const Ref<RigidBody>& body : object.GetAllBelow<RigidBody>()) Touch(*body);
    for (const Ref<Collider>& collider : object.GetAllBelow<Collider>()) Touch(*collider);
    for (const Ref<Joint>& joint : object.GetAllBelow<Joint>()) Touch(*joint);
}

// Settling

template <class T>
void Simulation::SettleAll(Stale<T>& stale) {
    for (size_t i = 0; i < stale.waiting.size(); ++i) { // more may come meanwhile
        // A copy, not a reference: settling may add to the vector and move its storage. With three
        // waiting, a fourth added while the second is settled is still reached at i = 3.
        const Ref<T> component = stale.waiting[i];
        if (!component) continue;
        // Cleared before settling, so that a Touch from within Settle queues the component once
        // more instead of being lost.
        component->m_IsStale = false;
        Settle(*component);
    }
    stale.waiting.clear();
}

bool Simulation::IsSettled() const {
    return !World::Current().HasMoved() && m_StaleBodies.waiting.empty() &&
           m_StaleColliders.waiting.empty() && m_StaleJoints.waiting.empty() && m_Unweighed.empty();
}

// The order matters. Colliders need the live bodies they hang on, weighing comes after the
// colliders are in place, and joints need both bodies with their masses. Colliders and joints
// touched while a body is settled still get their turn in the same pass.
void Simulation::Settle() {
    if (IsSettled()) return;
    TakeMoved();
    SettleAll(m_StaleBodies);
    SettleAll(m_StaleColliders);
    for (LiveBody* body : m_Unweighed) body->Weigh();
    m_Unweighed.clear();
    SettleAll(m_StaleJoints);
}

void Simulation::TakeMoved() {
    World& world = World::Current();
    // Compares the count seen last with the present one and stores the present one. With 4 stored
    // and 6 in the world this is true and 6 is kept; without further changes the next call gives
    // false.
    const bool reparented = std::exchange(m_ParentChanges, world.ParentChanges()) != world.ParentChanges();
    world.TakeMoved(m_Moved);
    for (Transform* transform : m_Moved) {
        const Place* place = transform->PhysicsPlace();
        if (!place) continue; // switched off since
        if (place->body && place->body->m_Live) place->body->m_Live->Follow();
        if (place->body && reparented) Touch(*place->body);
        for (Collider* collider : place->colliders) Touch(*collider);
        for (Joint* joint : place->joints) Touch(*joint);
    }
}

void Simulation::Settle(RigidBody& body) {
    if (!body.IsActive() || !body.m_Simulated) return TakeOut(body);
    if (!body.m_Live) {
        body.m_Live = std::make_unique<LiveBody>(body, *this);
        m_Bodies.push_back({body.m_Live.get(), &body.m_Live->Box()});
        TouchBelow(body.Object());
        // The list is emptied first; a joint that still lacks a live body is put back when it is
        // settled.
        for (const Ref<Joint>& joint : std::exchange(m_Waiting, {}))
            if (joint) Touch(*joint);
    }
    LiveBody& live = *body.m_Live;
    // Makes WriteBack visit the body in the next step even if it sleeps. The search finds it, as
    // it joined m_Bodies together with its live part.
    if (live.FindAbove()) std::ranges::find(m_Bodies, &live, &Body::live)->needsEndStep = true;
    const float mass = live.Box().GetMass();
    live.Apply();
    if (live.Box().GetMass() != mass)
        for (const b2JointEdge* edge = live.Box().GetJointList(); edge; edge = edge->next)
            Touch(JointOf(*edge->joint)); // its spring depends on the masses

    std::erase(m_Interpolated, &live);
    if (body.Interpolate())
        m_Interpolated.push_back(&live);
    else
        live.ShowTruth();
}

void Simulation::Settle(Collider& collider) {
    const Ref<RigidBody> body = collider.Body();
    // A body without a live part keeps its colliders out of physics. No body at all is fine: the
    // collider then stands on its own.
    if (!collider.IsActive() || (body && !body->m_Live)) return collider.m_Live.reset();
    if (!collider.m_Live) {
        collider.m_Live = std::make_unique<LiveCollider>(collider, *this);
        m_Colliders.push_back(collider.m_Live.get());
    }
    collider.m_Live->SetBody(body ? body->m_Live.get() : nullptr);
    collider.m_Live->Follow();
}

void Simulation::Settle(Joint& joint) {
    const Ref<RigidBody> own = joint.Body(), other = joint.ConnectedBody();
    if (joint.IsActive() && !own)
        Log::Once(LogKind::Error, joint.Path() + ": has no body of its own, and so joins nothing");
    const bool works = joint.IsActive() && own && own->m_Live && other && other->m_Live && own != other;
    // A Box2D joint cannot change its bodies, so it is kept only if it already links these two,
    // and is otherwise made anew.
    const bool same = joint.m_Box && works && joint.m_Box->GetBodyA() == &own->m_Live->Box() &&
                      joint.m_Box->GetBodyB() == &other->m_Live->Box();
    if (!same) Disconnect(joint);
    const bool waits = !works && joint.IsActive() && own && other;
    if (waits && std::ranges::find(m_Waiting, &joint) == m_Waiting.end()) m_Waiting.push_back(joint);
    if (!works) return;
    if (!same) Connect(joint, *own->m_Live, *other->m_Live);
    joint.Apply(*own->m_Live, *other->m_Live);
}

void Simulation::Connect(Joint& joint, LiveBody& own, LiveBody& other) {
    joint.m_Box = joint.Connect(*m_Box, own, other);
    joint.m_Box->GetUserData().pointer = reinterpret_cast<uintptr_t>(&joint);
    // Making a joint does not wake its bodies in Box2D, so sleeping ones would not feel it.
    own.Box().SetAwake(true);
    other.Box().SetAwake(true);
    Refilter(own);
    Refilter(other);
}

void Simulation::Disconnect(Joint& joint) {
    if (!joint.m_Box) return;
    // Read before the joint is destroyed, since it cannot be asked afterwards.
    b2Body* bodies[] = {joint.m_Box->GetBodyA(), joint.m_Box->GetBodyB()};
    m_Box->DestroyJoint(std::exchange(joint.m_Box, nullptr)); // wakes them
    for (b2Body* body : bodies) Refilter(*reinterpret_cast<LiveBody*>(body->GetUserData().pointer));
}

// Joined bodies do not collide.
void Simulation::Refilter(LiveBody& body) {
    for (LiveCollider* collider : body.Colliders()) collider->Refilter();
}

void Simulation::WeighLater(LiveBody& body, bool shapesToo) {
    if (body.WeighLater(shapesToo)) m_Unweighed.push_back(&body);
}

// Good for one step: Step empties the list after BeginStep.
void Simulation::Drive(LiveBody& body) {
    if (std::ranges::find(m_Driven, &body) == m_Driven.end()) m_Driven.push_back(&body);
}

void Simulation::Changed(LiveCollider& collider) {
    if (!std::exchange(collider.m_IsChanged, true)) m_Changed.push_back(&collider);
}

void Simulation::WakeAround(const Rect& area) {
    constexpr Vector2 margin(0.05f, 0.05f); // things rest a little above each other
    m_Found.clear();
    const Rect around{area.min - margin, area.size + margin * 2};
    m_Tree.Find(around, false, m_Found);
    for (LiveCollider* collider : m_Found)
        if (collider->Body() && collider->Body()->IsDynamic() && collider->Bounds().Overlaps(around))
            collider->Box().SetAwake(true);
}

// Steps

void Simulation::Step() {
    Settle();
    for (LiveBody* body : m_Driven) body->BeginStep();
    m_Driven.clear();
    StepBox();
    WriteBack();
    m_Meetings.Look(m_Changed, m_Awake, m_Tree);
    // Flags and list are cleared together and before Deliver, so what the receivers change is
    // queued for the next step.
    for (LiveCollider* collider : m_Changed) collider->m_IsChanged = false;
    m_Changed.clear();
    m_Meetings.Deliver();
}

void Simulation::StepBox() { m_Box->Step(Clock::kStepTime, kVelocityRounds, kPositionRounds); }

void Simulation::WriteBack() {
    ++m_Step;
    m_Awake.clear();
    for (Body& body : m_Bodies) {
        // Static bodies count as sleeping. A sleeper is still visited if it is new or if its last
        // EndStep left something to do.
        const bool sleeps = !body.box->IsAwake() || body.box->GetType() == b2_staticBody;
        if (sleeps && !body.needsEndStep) continue;
        body.live->EndStep(m_Step);
        body.needsEndStep = body.live->NeedsEndStep();
        if (body.live->TookPart()) m_Awake.push_back(body.live);
    }
    // Settle took the earlier moves at the start of the step. Taking these too keeps the next
    // Settle from treating them as moves made from outside.
    World::Current().TakeMoved(m_Moved); // only what was written just now
}

// Showing a body shifts those below it, so they come after it.
static void PutParentsFirst(std::vector<LiveBody*>& bodies) {
    if (!std::ranges::is_sorted(bodies, {}, &LiveBody::Depth))
        std::ranges::stable_sort(bodies, {}, &LiveBody::Depth);
}

void Simulation::ShowBetween(float fraction) {
    // Comes first, as settling may add interpolated bodies or take some away.
    Settle();
    PutParentsFirst(m_Interpolated);
    for (LiveBody* body : m_Interpolated) body->ShowBetween(fraction);
}

void Simulation::ShowTruth() {
    Settle();
    PutParentsFirst(m_Interpolated);
    for (LiveBody* body : m_Interpolated) body->ShowTruth();
}

} // namespace engine::physics
