#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class BoxCollider;
class HingeJoint;
class RigidBody;
} // namespace engine

namespace game {

// One node of a cable. Its own y axis points to the fixed end.
class CableNode : public Component {
    COMPONENT(CableNode, Component)
public:
    Ref<BoxCollider> _collider;
    Ref<RigidBody> rig;
    Ref<HingeJoint> _joint2D;         // to the next node; the last has none
    Ref<CableNode> preNode, nextNode; // towards the fixed and the free end
    int id = 0;
    Vector2 PeakRestrain;   // the velocity that brings it back within reach of the fixed end
    int CollisionNum = 0;   // of its contacts with moving ground
    bool isCrumble = false; // it is stuck in such ground

    Vector2 Position() const;
    void JoinTo(const CableNode& next, Vector2 anchor, Vector2 connectedAnchor);
    void Loosen();
    void MakeDynamic(float mass, float drag, float angularDrag, float gravityScale) const;

    // Empty when the next step leaves it within reach of that point anyway.
    std::optional<Vector2> VelocityToStayNear(Vector2 point, float reach) const;
    void StayNear(Vector2 point, float reach) const;
    void CollisionRestrain(int nodeCount) const;
    void DragDetection();
    void Drag(float spacing) const; // it and all above follow the free end

protected:
    void Init(int index);
    void OnContactBegin(const Contact& contact) override;
    void OnContactEnd(const Contact& contact) override;
};

} // namespace game
