/*
 * Builds a chain of hinged nodes below the owner's object and draws a smoothed line through it.
 * HangStraight first brings the number of nodes into line with the length, then numbers, places
 * and joins them, and finally sizes them. The numbering has to precede the joining, since
 * positions come from id and hinges from nextNode.
 */
#include "game/mechanisms/ropes/cables/Cable.h"

#include "engine/object/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "game/foundation/maths/MathTool.h"
#include "game/frame/LayerMgr.h"

namespace game {

// Leaves a gap of 0.05 between neighbouring colliders: 1 becomes 0.95, while 0.08 is held at the
// minimum of 0.05.
static float WithGap(float length) { return Clamp(length - 0.05f, 0.05f, 5.0f); }

int Cable::NodesFor(float length, float spacing) {
    if (spacing <= 0) throw Error(Owner().Path() + ": Density must be above 0");
    // One node for each whole spacing and one for the fixed end: a length of 2.5 at a spacing of 1
    // gives 3. The result is at least 1, even for a negative length.
    return int(std::max(length, 0.0f) / spacing) + 1;
}

CableNode& Cable::NewNode() {
    SceneObject& object = SceneObject::Create("Node", &Owner().Object());
    object.SetLayer(LayerMgr::Pipe());
    object.Add<RigidBody>().SetInterpolate(true);
    // The index is provisional until NumberNodes runs.
    return InitNode(object, 0);
}

void Cable::NumberNodes() {
    for (int i = 0; i < NodeCount(); ++i) {
        CableNode& node = InitNode(ropeNode[i]->Object(), i);
        node.preNode = i > 0 ? ropeNode[i - 1] : nullptr;
        node.nextNode = i + 1 < NodeCount() ? ropeNode[i + 1] : nullptr;
    }
}

void Cable::HangStraight(const NodeBody& body) {
    const int count = NodesFor(Length, Density);
    ropeNode = Owner().GetAllBelow<CableNode>(true);
    for (; NodeCount() > count; ropeNode.pop_back()) DestroyNow(ropeNode.back()->Object());
    while (NodeCount() < count) ropeNode.push_back(NewNode());
    NumberNodes();
    for (const Ref<CableNode>& node : ropeNode) {
        node->Object().SetActive(true);
        node->GetTransform().SetLocalScale(Vector3::One);
        node->GetTransform().SetLocalPosition({0, -Density * float(node->id), 0});
        node->MakeDynamic(1, body.drag, body.angularDrag, body.gravityScale);
        node->nextNode ? node->JoinTo(*node->nextNode, {}, {}) : node->Loosen();
    }
    // Has to follow the loop, which makes each node dynamic; otherwise the top node would fall
    // with the rest.
    ropeNode.front()->rig->SetType(BodyType::Kinematic);
    ropeNode.front()->_collider->SetEnabled(false);
    SizeNodes(Density);
    Draw();
}

void Cable::SizeNodes(float spacing) const {
    for (const Ref<CableNode>& node : ropeNode) {
        if (node->_joint2D && node->_joint2D->Enabled()) {
            // Puts the hinge halfway between the two nodes, replacing the empty anchors given to
            // JoinTo.
            node->_joint2D->SetAnchor({0, -spacing / 2});
            node->_joint2D->SetConnectedAnchor({0, spacing / 2});
        }
        node->_collider->SetSize({0.2f, WithGap(node->nextNode ? spacing : spacing / 2)});
    }
    ropeNode.back()->_collider->SetOffset({0, WithGap(spacing / 4)});
}

void Cable::Draw() {
    if (!_lineRenderer) _lineRenderer = Owner().Get<LineRenderer>();
    if (!_lineRenderer || ropeNode.empty()) return;
    std::vector<Vector3> path;
    for (const Ref<CableNode>& node : ropeNode) path.push_back(node->GetTransform().Position());
    path = Util::MathTool::PathSmooth(path, std::max(Smooth, 1));
    // Starts the line at the object itself, wherever the smoothing put the first point.
    path.front() = Owner().GetTransform().Position();
    _lineRenderer->SetPoints(std::move(path));
}

} // namespace game
