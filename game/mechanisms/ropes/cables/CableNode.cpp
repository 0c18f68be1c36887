/*
 * Keeps one node's body, collider and hinge together and steers the node by setting its velocity.
 * Init comes first, since the other methods use the body and collider that it fetches. The
 * restraints predict where the node will be after one step and correct the velocity beforehand.
 * CollisionRestrain depends on id and PeakRestrain, which the cable has to set before calling it.
 */
#include "game/mechanisms/ropes/cables/CableNode.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kNodeCastReach = 0.05f;
constexpr float kSlideOffFactor = 1.5f; // of its speed
constexpr float kStuckShare = 0.1f;     // of its size

COMPONENT_FIELDS(CableNode) {}

void CableNode::Init(int index) {
    id = index;
    Object().SetName(std::to_string(index));
    rig = Object().GetOrAdd<RigidBody>();
    _collider = Object().GetOrAdd<BoxCollider>();
    _joint2D = Get<HingeJoint>();
}

Vector2 CableNode::Position() const { return Vector2(GetTransform().Position()); }

void CableNode::JoinTo(const CableNode& next, Vector2 anchor, Vector2 connectedAnchor) {
    _joint2D = Object().GetOrAdd<HingeJoint>();
    _joint2D->SetAutoConnectedAnchor(false);
    _joint2D->SetAnchor(anchor);
    _joint2D->SetConnectedAnchor(connectedAnchor);
    // The body is assigned only when it differs, so a repeated call merely moves the anchors.
    if (_joint2D->ConnectedBody() != next.rig) _joint2D->SetConnectedBody(next.rig);
}

void CableNode::Loosen() {
    if (_joint2D) DestroyNow(*_joint2D);
}

void CableNode::MakeDynamic(float mass, float drag, float angularDrag, float gravityScale) const {
    rig->SetType(BodyType::Dynamic);
    rig->SetFreeze(BodyFreeze::None);
    rig->SetMass(mass);
    rig->SetLinearDrag(drag);
    rig->SetAngularDrag(angularDrag);
    rig->SetGravityScale(gravityScale);
}

// Restraints

std::optional<Vector2> CableNode::VelocityToStayNear(Vector2 point, float reach) const {
    const Vector2 away = Position() + rig->Velocity() * Clock::StepTime() - point;
    if (away.Length() <= reach) return {};
    // Aims at the nearest point within reach and gets there in one step. With a reach of 2 around
    // the origin and a step of 0.02, a node at (1.9, 0) moving at 10 would come to 2.1; it is
    // slowed to 5 and ends at 2.
    return (point + away.Normalised() * reach - Position()) / Clock::StepTime();
}

void CableNode::StayNear(Vector2 point, float reach) const {
    if (const auto velocity = VelocityToStayNear(point, reach)) rig->SetVelocity(*velocity);
}

void CableNode::CollisionRestrain(int nodeCount) const {
    // The pull weakens towards the free end: of 5 nodes, id 1 gets 0.8 of it and id 4 gets 0.2.
    const Vector2 restrain = PeakRestrain * (1 - float(id) / float(nodeCount));
    const Vector2 way = restrain != Vector2::Zero ? restrain : rig->Velocity();
    // Looks from where the node would be after the step, so an obstacle is noticed before the
    // move.
    const CastHit hit = Physics::BoxCast(Position() + way * Clock::StepTime(), _collider->Size(),
                                         rig->Rotation(), way, kNodeCastReach, LayerMgr::SceneObjectMask());
    if (hit) {
        const Vector3 away = GetTransform().Position() - hit.collider->GetTransform().Position();
        // An obstacle takes precedence over the restraint: the node leaves the obstacle's centre
        // at 1.5 times its present speed, and a resting node stays at rest.
        rig->SetVelocity(Vector2(away.Normalised()) * (rig->Velocity().Length() * kSlideOffFactor));
    } else if (restrain != Vector2::Zero) {
        rig->SetVelocity(restrain);
    }
}

void CableNode::DragDetection() {
    // The box is a tenth of the collider's size, so that mere contact at the edge does not count
    // as stuck.
    isCrumble = bool(Physics::BoxCast(Position(), _collider->Size() * kStuckShare, rig->Rotation(), {},
                                      kNodeCastReach, LayerMgr::SceneObjectMask()));
}

void CableNode::Drag(float spacing) const {
    if (nextNode) StayNear(nextNode->Position(), spacing);
    // Recurses up to the fixed end, where preNode is null.
    if (preNode) preNode->Drag(spacing);
}

// Contacts

static bool IsWithMovingGround(const Contact& contact) {
    return contact.other && contact.other->Object().Layer() == LayerMgr::SceneObject();
}

// Both callbacks apply the same test, so a contact that was not counted at its beginning is not
// subtracted at its end.
void CableNode::OnContactBegin(const Contact& contact) { CollisionNum += IsWithMovingGround(contact); }
void CableNode::OnContactEnd(const Contact& contact) { CollisionNum -= IsWithMovingGround(contact); }

} // namespace game
