/*
 * Lays a chain of jointed bodies along a smoothed path and draws a line through them. OnCreated
 * makes the links and joins each to the next; physics then moves them, and OnLateFrame lays the
 * line through their new places. Swing only sets a time and a drag, and OnFrame pushes the links
 * until that time is over. Both end links are kinematic, so forces do not move them and the rope
 * stays hung.
 */
#include "game/effects/decorations/AdornRope.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/maths/MathTool.h"

namespace game {

constexpr float kSwingForceShare = 0.2f;

COMPONENT_FIELDS(AdornRope) {
    FIELD(_lineRenderer, "_lineRenderer");
    FIELD(pos, "pos");
    FIELD(Density, "Density");
    FIELD(multiple, "multiple");
    FIELD(time, "time");
    FIELD(curve, "curve");
    FIELD(AddSpeed, "AddSpeed");
    FIELD(SwingDrag, "SwingDrag");
    FIELD(ordinaryDrag, "ordinaryDrag");
    CALL(Swing);
}

void AdornRope::OnCreated() {
    std::vector<Vector3> path;
    for (const Ref<Transform>& anchor : pos) path.push_back(anchor->Position());
    const std::vector<Vector3> smooth = Util::MathTool::PathSmooth(path, multiple);
    // JoinNodes takes the first and the last link, so there must be at least one; any point at all
    // gives one.
    if (smooth.empty()) return;
    _lineRenderer->SetPoints(smooth);
    _lineRenderer->SetPoint(0, path.front());
    // Distance is measured from the last link, not the last point: with Density 1 and points at 0,
    // 0.6, 1.2 and 1.8, links lie at 0 and 1.2.
    for (const Vector3 point : smooth)
        if (NodeAll.empty() || Distance(point, NodeAll.back().tf->Position()) > Density) AddNode(point);
    JoinNodes();
}

void AdornRope::AddNode(Vector3 place) {
    SceneObject& link = SceneObject::Create(std::to_string(NodeAll.size()), &Object());
    link.GetTransform().SetPosition(place);
    link.SetLayer(Layers::Number("Interaction"));
    NodeAll.push_back({link.GetTransform(), link.Add<BoxCollider>(), link.Add<RigidBody>(), {}});
    // A trigger notices contact but does not push, so the rope blocks nothing.
    NodeAll.back()._collider->SetTrigger(true);
}

void AdornRope::JoinNodes() {
    for (size_t i = 0; i + 1 < NodeAll.size(); ++i) {
        AdornRopeNode &node = NodeAll[i], &next = NodeAll[i + 1];
        node._joint2D = node.tf->Object().Add<HingeJoint>();
        // Off before the anchor is set, so that the one given below stays.
        node._joint2D->SetAutoConnectedAnchor(false);
        // The hinge lies at this link's own place, seen from the next: for unturned, unscaled
        // links at x = 0 and 1.2, that is -1.2.
        node._joint2D->SetConnectedAnchor(Vector2(next.tf->ToLocal(node.tf->Position())));
        node._joint2D->SetConnectedBody(next.rig);
    }
    NodeAll.front().rig->SetType(BodyType::Kinematic);
    NodeAll.back().rig->SetType(BodyType::Kinematic);
}

void AdornRope::SetDrag(float drag) {
    for (const AdornRopeNode& node : NodeAll) node.rig->SetAngularDrag(drag);
}

void AdornRope::Swing() {
    ctime = time;
    SetDrag(SwingDrag);
}

void AdornRope::OnFrame() {
    if (ctime <= 0) return;
    ctime -= Clock::FrameTime();
    // The curve is read at the game's time, not at the time since Swing, so a swing can begin
    // anywhere on it.
    const Vector2 force = AddSpeed * curve.At(float(Clock::GameTime())) * kSwingForceShare;
    for (const AdornRopeNode& node : NodeAll) node.rig->AddForce(force);
    // The test at the top keeps later frames out, so the ordinary drag comes back once, in the
    // frame that uses up the time.
    if (ctime <= 0) SetDrag(ordinaryDrag);
}

void AdornRope::OnLateFrame() {
    if (NodeAll.empty()) return;
    std::vector<Vector3> places;
    for (const AdornRopeNode& node : NodeAll) places.push_back(node.tf->Position());
    _lineRenderer->SetPoints(Util::MathTool::PathSmooth(places, multiple));
}

} // namespace game
