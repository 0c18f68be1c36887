/*
 * Turns a cable length that changes over time into a chain of nodes. Paying out adds nodes at the
 * fixed end, drawing in removes them just above the free end, and one hinge takes up the part of
 * the length that fills no whole spacing. Each step first updates the length and nodes, then works
 * out the restraints, lets the nodes react to obstacles, drags stuck ones if somebody pulls, and
 * limits the speeds. The limit has to come last, because the earlier stages overwrite velocities.
 */
#include "game/mechanisms/ropes/cables/RopeAgile.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"
#include "game/foundation/objects/Physics2Dt.h"
#include "game/frame/LayerMgr.h"

namespace game {

constexpr float kShortestCable = 0.1f;

COMPONENT_FIELDS(RopeNode) {}

void RopeNode::Init(RopeAgile& _rope, int i) {
    rope = _rope;
    CableNode::Init(i);
}

COMPONENT_FIELDS(RopeAgile) {
    FIELD(_lineRenderer, "_lineRenderer");
    FIELD(Length, "Length");
    FIELD(MaxLength, "MaxLength");
    FIELD(ScaleSpeed, "ScaleSpeed");
    FIELD(Density, "Density");
    FIELD(Smooth, "Smooth");
    FIELD(MaxSpeed, "MaxSpeed");
    FIELD(PassesThrough, "PassesThrough");
    CALL(Pull);
    CALL(Shortens);
}

CableNode& RopeAgile::InitNode(SceneObject& object, int index) {
    // NumberNodes calls this again for existing nodes, so it must reuse the component and merely
    // renew the index.
    RopeNode& node = *object.GetOrAdd<RopeNode>();
    node.Init(*this, index);
    return node;
}

void RopeAgile::SetRope() { HangStraight({.drag = 0.5f, .angularDrag = 1, .gravityScale = 2}); }

void RopeAgile::OnCreated() {
    isActivateEvent = true;
    InteractiveComponent::OnCreated();
}

void RopeAgile::OnStart() {
    CurDensity = Density;
    CurLength = Length;
    ropeNode = GetAllBelow<CableNode>();
    // Noted before UpdataRopeExtend inserts nodes, after which the count no longer tells.
    const bool hasOnlyItsEnd = NodeCount() == 1;
    if (ropeNode.empty()) SetRope();
    Util::Physics2Dt::toIgnoreCollision2D(GetTransform());
    UpdataRopeExtend();
    if (hasOnlyItsEnd) LayToFreeEnd();
}

void RopeAgile::LayToFreeEnd() const {
    const Vector3 end = ropeNode.back()->GetTransform().LocalPosition();
    // Spreads the nodes evenly from the origin, where ShapeNode has put node 0. With the end at
    // (0, -4) and 5 nodes, node 1 goes to (0, -1) and the last keeps its place.
    for (int i = 1; i < NodeCount(); ++i) {
        Transform& node = ropeNode[i]->GetTransform();
        node.SetLocalPosition(end * (float(i) / float(NodeCount() - 1)));
        // Turns the node so that its own y axis points back to the fixed end.
        node.SetLocalEulerAngles({0, 0, SignedAngle(Vector2::Down, Vector2(end))});
    }
}

// Its length

void RopeAgile::OnEventActivate(bool isACTIVATE) {
    // The two update flags exclude each other, and Updates clears them at the limits. Shorten
    // keeps the last order, which Shortens goes by.
    Shorten = isUpdataRopeShorten = isACTIVATE;
    isUpdataRopeExtend = !isACTIVATE;
    // The last two nodes never come together, however short it was drawn in.
    if (!isACTIVATE && NodeCount() == 2) CurLength = std::max(CurLength, RealityLen);
}

// A length of 3.4 at a spacing of 1 has 4 nodes and leaves 0.4; an exact multiple leaves 0.
float RopeAgile::Remainder() { return CurLength - CurDensity * float(NodesFor(CurLength, CurDensity) - 1); }

// Nodes come and go at the fixed end.
void RopeAgile::UpdataRopeExtend() {
    const int count = NodesFor(CurLength, CurDensity), before = NodeCount();
    for (; NodeCount() > std::max(count, std::min(before, 2)); ropeNode.erase(ropeNode.begin()))
        Destroy(ropeNode.front()->Object()); // never down to the free end alone, which would be pinned
    while (NodeCount() < count) ropeNode.insert(ropeNode.begin(), NewNode());
    // ShapeNode reads id and nextNode, so the numbering must be renewed first.
    NumberNodes();
    // Runs even when the count is unchanged, because the remainder grows with each step. After an
    // insertion the former first node also has to become a dynamic one.
    for (const Ref<CableNode>& node : ropeNode) ShapeNode(*node, Remainder());
    if (NodeCount() != before) Util::Physics2Dt::toIgnoreCollision2D(GetTransform());
}

void RopeAgile::ShapeNode(CableNode& node, float remainder) const {
    BoxCollider& collider = *node._collider;
    node.Object().SetLayer(LayerMgr::Pipe());
    collider.SetEnabled(node.id > 0);
    for (const Ref<Collider>& machine : PassesThrough) Physics::Ignore(node._collider, machine, true);
    // The first hinge takes the remainder and the others a whole spacing. A length of 3.4 thus
    // gives gaps of 0.4, 1 and 1.
    node.nextNode ? node.JoinTo(*node.nextNode, {}, {0, node.id == 0 ? remainder : CurDensity})
                  : node.Loosen();
    if (node.id == 0) {
        node.GetTransform().SetLocalPosition({});
        node.rig->SetType(BodyType::Kinematic);
        node.rig->SetFreeze(BodyFreeze::All);
    } else if (!node.nextNode) {
        node.MakeDynamic(1, 0.3f, 1, 1);
        // Half a spacing long and raised by a quarter, the collider reaches from the node upwards
        // and not below it.
        collider.SetOffset({0, CurDensity / 4});
        collider.SetSize({0.2f, CurDensity / 2});
    } else {
        node.MakeDynamic(0.5f, 0, 0.5f, 1);
        collider.SetFriction(0);
        collider.SetOffset({});
        // The collider of node 1 grows along with the gap above it.
        collider.SetSize({0.2f, node.id == 1 ? remainder : Clamp(CurDensity - 0.05f, 0.05f, 5.0f)});
    }
}

// It shrinks just above the free end.
void RopeAgile::UpdataRopeShorten() {
    const int count = NodesFor(CurLength, CurDensity);
    // Two nodes are the least that remain. If the length still calls for more nodes than there
    // are, nothing changes until it has shrunk far enough.
    if (NodeCount() <= 2 || count > NodeCount()) return;
    if (count < NodeCount()) {
        // Takes out at most one node a call and keeps the free end itself.
        Destroy(ropeNode[NodeCount() - 2]->Object());
        ropeNode.erase(ropeNode.end() - 2);
        NumberNodes();
    }
    // Looked up after the removal, since the neighbour of the free end may have changed. The hinge
    // is set again even without a removal, because the remainder shrinks with each step.
    CableNode& above = *ropeNode[NodeCount() - 2];
    above.JoinTo(*ropeNode.back(), above._joint2D->Anchor(), {0, Remainder()});
}

void RopeAgile::Updates() {
    const float step = Clock::StepTime() * ScaleSpeed;
    // The length moves before the test, so it can pass the limit by up to one step; the nodes are
    // not updated in the step that reaches it.
    if (isUpdataRopeExtend) isUpdataRopeExtend = (CurLength += step) < MaxLength;
    if (isUpdataRopeExtend) UpdataRopeExtend();
    if (isUpdataRopeShorten) isUpdataRopeShorten = (CurLength -= step) > kShortestCable;
    if (isUpdataRopeShorten) UpdataRopeShorten();
    // Stores the new spacing and compares the old one, so the nodes are resized only after a
    // change. As uDensity starts at 0, the first step does it too.
    if (std::exchange(uDensity, CurDensity) != CurDensity) SizeNodes(CurDensity);
    // The nodes span one spacing less than the length they stand for: gaps of 0.4, 1 and 1 make
    // 2.4, and the added spacing brings back 3.4.
    RealityLen = Distance(*ropeNode.front(), *ropeNode.back()) + CurDensity;
}

void RopeAgile::Shortens() {
    ShortenIn = Shorten ? CurLength > kShortestCable : CurLength < MaxLength;
    if (ShortenIn) CurLength += Clock::StepTime() * (Shorten ? -ScaleSpeed : ScaleSpeed);
}

float RopeAgile::Distance(const CableNode& str, const CableNode& end) const {
    float sum = 0;
    // Takes the two nodes in either order, and relies on each id being the node's index in
    // ropeNode.
    for (int i = std::min(str.id, end.id); i < std::max(str.id, end.id); ++i)
        sum += (ropeNode[i + 1]->Position() - ropeNode[i]->Position()).Length();
    return sum;
}

// What keeps it in shape

void RopeAgile::OnStep() {
    if (ropeNode.empty()) return;
    Updates();
    PeakRestrain();
    // Leaves out the fixed and the free end.
    for (int i = 1; i < NodeCount() - 1; ++i) ropeNode[i]->CollisionRestrain(NodeCount());
    if (IsPull) DragStuckNodes();
    const Vector2 most{MaxSpeed, MaxSpeed};
    for (const Ref<CableNode>& node : ropeNode)
        node->rig->SetVelocity(Util::MathTool::toClamp(node->rig->Velocity(), -most, most));
}

void RopeAgile::PeakRestrain() const {
    const Vector2 origin(GetTransform().Position());
    // Node i may be i spacings from the fixed end. The velocity is stored rather than applied, so
    // that CollisionRestrain can look for obstacles first; zero stands for no restraint.
    for (int i = 1; i < NodeCount(); ++i)
        ropeNode[i]->PeakRestrain =
            ropeNode[i]->VelocityToStayNear(origin, CurDensity * float(i)).value_or(Vector2::Zero);
}

void RopeAgile::DragStuckNodes() {
    for (int i = 1; i < NodeCount() - 1; ++i) ropeNode[i]->DragDetection();
    // Finds the stuck node nearest to the fixed end; Drag then works upwards from there.
    const auto stuck = std::ranges::find_if(ropeNode, [](const auto& node) { return node->isCrumble; });
    if (stuck != ropeNode.end()) (*stuck)->Drag(CurDensity);
    isCrumble = false;
}

void RopeAgile::EndRestrain() const {
    if (NodeCount() < 3) return;
    // The reach grows with the number of hinges in between: with 5 nodes at a spacing of 1, node 3
    // is held within 1 of the free end and node 0 within 4.
    for (int i = NodeCount() - 2; i >= 0; --i)
        ropeNode[i]->StayNear(ropeNode.back()->Position(), CurDensity * float(NodeCount() - 1 - i));
}

} // namespace game
