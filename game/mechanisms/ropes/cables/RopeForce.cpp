/*
 * Holds a cable together with forces on its nodes. OnStep first calls StayNear on the nodes after
 * the first, with a reach that grows by one CurDensity per node, then hands the inner ones to
 * Force. Force adds up what PullOf gives for both neighbours and keeps it in ForceDir.
 */
#include "game/mechanisms/ropes/cables/RopeForce.h"

#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"

namespace game {

constexpr float kForcePasses = 5; // a node feels the pull so many times in a step

COMPONENT_FIELDS(RopeForceNode) {}

void RopeForceNode::Init(RopeForce& _rope, int i) {
    rope = _rope;
    CableNode::Init(i);
}

COMPONENT_FIELDS(RopeForce) {
    FIELD(_lineRenderer, "_lineRenderer");
    FIELD(Length, "Length");
    FIELD(Density, "Density");
    FIELD(CurDensity, "CurDensity");
    FIELD(Smooth, "Smooth");
    FIELD(clip, "clip");
}

CableNode& RopeForce::InitNode(SceneObject& object, int index) {
    RopeForceNode& node = *object.GetOrAdd<RopeForceNode>();
    node.Init(*this, index);
    return node;
}

void RopeForce::SetRope() { HangStraight({.drag = 0.1f, .angularDrag = 0.2f, .gravityScale = 1}); }

void RopeForce::OnStep() {
    const Vector2 origin(GetTransform().Position());
    for (int i = 1; i < NodeCount(); ++i) ropeNode[i]->StayNear(origin, CurDensity * float(i));
    // Force reads both preNode and nextNode, so the two end nodes are left out.
    for (int i = 1; i < NodeCount() - 1; ++i) Force(*ropeNode[i].As<RopeForceNode>());
}

Vector2 RopeForce::PullOf(const CableNode& neighbour, const CableNode& node) const {
    const Vector2 way = neighbour.Position() - node.Position();
    const float stretch = way.Length() - CurDensity;
    // The pull takes the whole way, not just the excess. With a spacing of 0.5 and a neighbour 0.7
    // off, the way of 0.7 is scaled by 1 + clip.At(0.2). A slack neighbour never pushes.
    return stretch > 0 ? way + way * clip.At(stretch) : Vector2::Zero;
}

void RopeForce::Force(RopeForceNode& node) const {
    const Vector2 up = PullOf(*node.preNode, node), down = PullOf(*node.nextNode, node);
    // Halved only when both sides pull, so that a single pull keeps its full strength.
    node.ForceDir = up != Vector2::Zero && down != Vector2::Zero ? (up + down) / 2 : up + down;
    // The mass cancels out, so heavy and light nodes gain the same speed.
    node.rig->AddForce(node.ForceDir * (node.rig->Mass() * kForcePasses));
}

} // namespace game
