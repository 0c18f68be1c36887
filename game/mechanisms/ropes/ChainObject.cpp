/*
 * Implements a rope link that passes changes along its neighbours and keeps track of contact with
 * the level. Init has to come first, since it sets the rope and the body that the other methods
 * use. The setters hand a body function to Walk, which follows preNode and nextNode to the ends.
 * Contacts set isCollision, which decides whether PushUpwards pushes a link or slows it.
 */
#include "game/mechanisms/ropes/ChainObject.h"

#include <functional>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/RopeScript.h"

namespace game {

constexpr float kComesFreeTime = 0.5f; // s after its last contact with the level

COMPONENT_FIELDS(ChainObject) {
    FIELD(preNode, "preNode");
    FIELD(nextNode, "nextNode");
    FIELD(isSetting, "isSetting");
}

void ChainObject::Init(RopeScript& owner, int index) {
    rope = owner;
    id = index;
    // Of 4 links, the second gets 0.25 and the last 0.75, so 1 is not reached. The max avoids a
    // division by zero.
    vid = float(index) / float(std::max(owner.LinkCount(), 1));
    // Init can run again after a link has been moved: this place is the one ResetState returns to.
    InitPos = GetTransform().Position();
    _joint2D = Get<HingeJoint>();
    _collider = Get<BoxCollider>();
    rig = Object().GetOrAdd<RigidBody>();
    mass = rig->Mass();
    isNearGround = isCollision = false;
    isWeightRope = !owner.IsOrdinaryKind();
}

void ChainObject::ResetState() {
    GetTransform().SetPosition(InitPos);
    GetTransform().SetRotation({});
    rig->SetVelocity({});
    rig->SetAngularVelocity(0);
    if (rope->IsOrdinaryKind()) rig->SetMass(mass);
    // The top link stays without an active collider, as do all links of a rope that is not
    // ordinary or not on the interaction layer.
    Activate(id > 0 && rope->isInteractionLayer && rope->IsOrdinaryKind());
}

Vector2 ChainObject::Position() const { return Vector2(GetTransform().Position()); }

void ChainObject::Activate(bool activate) {
    if (_collider) _collider->SetEnabled(activate);
    SetIsTrigger(!activate);
}

void ChainObject::SetIsTrigger(bool isTrigger) {
    if (_collider) _collider->SetTrigger(isTrigger);
}

void ChainObject::StrHang() {
    // The divisor counts the held link too: with 10 links and id 6, each link below gets a quarter
    // of HangDowTotalMass. The max keeps it above zero.
    SetMass(Dir::All, rope->HangUpMass, rope->HangDowTotalMass / float(std::max(rope->LinkCount() - id, 1)));
    SetAngularDrag(Dir::All, rope->HangAngularDrag.x, rope->HangAngularDrag.y);
    SetGravityScale(Dir::All, rope->HangGravityScale.x, rope->HangGravityScale.y);
    rope->curChainObject = this;
}

// Along the rope

template <class Value, class Change>
void ChainObject::Walk(Dir dir, Value up, Value dow, Change change) {
    if (dir != Dir::Dow)
        for (Ref<ChainObject> link = this; link; link = link->preNode) std::invoke(change, *link->rig, up);
    if (dir == Dir::Up) return;
    // With All the walk down begins one link further, as this one has already had the upper value.
    // From link 2 of 0 to 4, links 2, 1 and 0 get up, 3 and 4 get dow.
    for (Ref<ChainObject> link = dir == Dir::Dow ? Ref<ChainObject>(this) : nextNode; link;
         link = link->nextNode)
        std::invoke(change, *link->rig, dow);
}

void ChainObject::SetMass(Dir dir, float up, float dow) { Walk(dir, up, dow, &RigidBody::SetMass); }
void ChainObject::SetDrag(Dir dir, float up, float dow) { Walk(dir, up, dow, &RigidBody::SetLinearDrag); }
void ChainObject::SetAngularDrag(Dir dir, float up, float dow) {
    Walk(dir, up, dow, &RigidBody::SetAngularDrag);
}
void ChainObject::SetGravityScale(Dir dir, float up, float dow) {
    Walk(dir, up, dow, &RigidBody::SetGravityScale);
}

void ChainObject::SetSlowDown(Dir dir, float up, float dow) {
    Walk(dir, up, dow, [](RigidBody& body, float strength) {
        // A strength of 5 and a step of 0.02 s take off a tenth of the velocity.
        if (strength > 0)
            body.SetVelocity(Lerp(body.Velocity(), Vector2::Zero, strength * Clock::StepTime()));
    });
}

void ChainObject::AddForces(Dir dir, Vector2 up, Vector2 dow) {
    if (dir == Dir::Up) return PushUpwards(up);
    if (dir == Dir::Dow) return Walk(dir, up, dow, &RigidBody::AddForce);
    // With All this link is pushed even if it touches the level; only those above it are tested.
    rig->AddForce(up);
    if (nextNode) nextNode->AddForces(Dir::Dow, up, dow);
    if (preNode) preNode->PushUpwards(up);
}

// A link that touches the level turns the force into damping, for itself and all above.
void ChainObject::PushUpwards(Vector2 force) {
    // A weight rope fails isAddForce by definition, so it is let through here. For the others the
    // squared force is the strength: (3, 4) gives 25. Returning ends the push, and SetSlowDown
    // reaches the links above.
    if (!isWeightRope && !isAddForce()) return SetSlowDown(Dir::Up, force.LengthSquared(), 0);
    rig->AddForce(force);
    if (preNode) preNode->PushUpwards(force);
}

// Contacts

static bool IsWithLevel(const Contact& contact) {
    if (!contact.other) return false;
    const int layer = contact.other->Object().Layer();
    return layer == LayerMgr::SceneObject() || layer == LayerMgr::Walks();
}

void ChainObject::OnEnabled() {
    m_ComesFree.Cancel();
    // Counting starts afresh, so contacts from before it was disabled cannot hold isCollision.
    num = 0;
    isCollision = false;
}

void ChainObject::OnContactBegin(const Contact& contact) {
    if (!IsWithLevel(contact)) return;
    m_ComesFree.Cancel();
    ++num;
    isCollision = true;
}

void ChainObject::OnContactEnd(const Contact& contact) {
    // An end without a counted begin must not take num below zero. Of two contacts, only the
    // second to end starts the timer.
    if (!IsWithLevel(contact) || num == 0 || --num > 0) return;
    m_ComesFree.Start(kComesFreeTime, {*this, [this] { isCollision = false; }});
}

} // namespace game
