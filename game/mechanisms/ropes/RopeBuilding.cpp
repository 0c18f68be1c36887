/*
 * Turns Length and Density into a row of hinged bodies, reusing the links already below the rope,
 * destroying the surplus and creating what is lacking. SetRope picks the plain row or a lamp's
 * form, and a lamp on a full chain goes through the plain row first. Links are shaped before they
 * are joined, because shaping clears their neighbours. InitLinks follows once the list has its
 * final order.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/HingeJoint.h"
#include "engine/physics/RigidBody.h"
#include "game/frame/LayerMgr.h"
#include "game/mechanisms/ropes/RopeScript.h"

// How a rope gets its links.
namespace game {

constexpr float kLinkWidth = 0.2f, kLinkGap = 0.05f, kShortestLink = 0.05f, kLongestLink = 5;

// The anchor is in the other body's space: {0, Density} on the link below is the place of this
// link itself, so the pair turns about the upper one.
static void Hinge(ChainObject& link, const ChainObject& other, Vector2 anchorOnOther) {
    link._joint2D = link.Object().GetOrAdd<HingeJoint>();
    link._joint2D->SetAutoConnectedAnchor(false);
    link._joint2D->SetConnectedAnchor(anchorOnOther);
    link._joint2D->SetConnectedBody(other.Get<RigidBody>());
}

static void MakeNeighbours(ChainObject& upper, ChainObject& lower) {
    upper.nextNode = lower;
    lower.preNode = upper;
}

void RopeScript::SetRope() {
    if (ropeType == RopeType::RopeBox) return;
    if (Density <= 0 || Length < 0) throw Error(Path() + ": Density must be above 0, and Length not below");
    if (IsOrdinaryKind())
        SetRopeOrdinary();
    else
        SetRopeHangingObjects();
    if (!curChainObject) curChainObject = _chainObjects.back();
}

void RopeScript::SetRopeOrdinary() {
    // Rounds down and adds the top link: with Density 1, Length 6 gives 7 links, and Length 2.5
    // gives 3, the last of them at -2.
    const int count = int(Length / Density) + 1;
    _chainObjects = GetAllBelow<ChainObject>(true);
    for (; LinkCount() > count; _chainObjects.pop_back()) DestroyNow(_chainObjects.back()->Object());
    while (LinkCount() < count) _chainObjects.push_back(NewLink());

    for (int i = 0; i < count; ++i) ShapeLink(*_chainObjects[i], i);
    for (int i = 1; i < count; ++i) {
        MakeNeighbours(*_chainObjects[i - 1], *_chainObjects[i]);
        Hinge(*_chainObjects[i - 1], *_chainObjects[i], {0, Density});
    }
    // Nothing is below the last link, but a reused one may still have its hinge from a longer
    // chain.
    if (const Ref<HingeJoint> loose = _chainObjects.back()->Get<HingeJoint>()) DestroyNow(*loose);
    InitLinks();
    LineRenderers();
}

ChainObject& RopeScript::NewLink() {
    SceneObject& object = SceneObject::Create("Link", &Object());
    RigidBody& body = object.Add<RigidBody>();
    body.SetContinuous(true);
    body.SetInterpolate(true);
    return object.Add<ChainObject>();
}

void RopeScript::ShapeLink(ChainObject& link, int index) const {
    SceneObject& object = link.Object();
    object.SetActive(true);
    object.SetName(std::to_string(index));
    object.SetLayer(isInteractionLayer ? LayerMgr::Interaction() : LayerMgr::Default());
    object.GetTransform().SetLocalPosition({0, -Density * float(index), 0});
    object.GetTransform().SetLocalRotation({});
    object.GetTransform().SetLocalScale(Vector3::One);
    BoxCollider& collider = *object.GetOrAdd<BoxCollider>();
    // Neighbours keep a gap: Density 1 gives a height of 0.95, while Density 0.05 would give 0 and
    // is raised to 0.05.
    collider.SetSize({kLinkWidth, Clamp(Density - kLinkGap, kShortestLink, kLongestLink)});
    collider.SetFriction(0); // or it stays on a ledge that it was thrown onto, out of reach from below
    link.preNode = link.nextNode = nullptr;

    RigidBody& body = *object.GetOrAdd<RigidBody>();
    // The first link is not moved by forces, so the rest can hang from it.
    body.SetType(index == 0 ? BodyType::Kinematic : BodyType::Dynamic);
    body.SetVelocity({});
    body.SetAngularVelocity(0);
    body.SetMass(mass);
    body.SetLinearDrag(drag);
    body.SetAngularDrag(angularDrag);
    body.SetGravityScale(gravityScale);
}

// The last link is the lamp.
void RopeScript::SetRopeHangingObjects() {
    _chainObjects = GetAllBelow<ChainObject>(true);
    if (!isMultiNode && LinkCount() < 3) throw Error(Path() + ": a single node needs two links and an end");
    ChainObject& end = _chainObjects.empty() ? NewLink() : *_chainObjects.back();
    // ShapeLink chooses the layer by this, so it has to be cleared before HangOnChain builds the
    // links.
    isInteractionLayer = false;
    if (isMultiNode)
        HangOnChain(end);
    else
        HangOnSingleNode(end);
    end.GetTransform().SetLocalPosition({0, -Length, 0});
    InitLinks();
}

void RopeScript::HangOnChain(ChainObject& end) {
    // While it is out of the hierarchy, SetRopeOrdinary does not find the end; otherwise it would
    // count, reshape or destroy it as a common link.
    end.GetTransform().SetParent(nullptr);
    SetRopeOrdinary();
    end.GetTransform().SetParent(GetTransform());
    MakeNeighbours(*_chainObjects.back(), end);
    Hinge(end, *_chainObjects.back(), {});
    _chainObjects.push_back(end);
}

void RopeScript::HangOnSingleNode(ChainObject& end) {
    ChainObject& node = *_chainObjects[1];
    // The node is placed Length below the top, so {0, Length} in its space is the top again.
    Hinge(*_chainObjects[0], node, {0, Length});
    node.GetTransform().SetLocalPosition({0, -Length, 0});
    MakeNeighbours(node, end);
    Hinge(end, node, {0, 0.1f});
}

} // namespace game
