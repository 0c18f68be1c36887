#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace engine {
class BoxCollider;
class HingeJoint;
class LineRenderer;
class RigidBody;
} // namespace engine

namespace game {

struct AdornRopeNode {
    Ref<Transform> tf;
    Ref<BoxCollider> _collider;
    Ref<RigidBody> rig;
    Ref<HingeJoint> _joint2D; // to the next link; the last has none
};

// A rope that is only seen: it hangs between its ends, and sways when it is told to.
class AdornRope final : public Component {
    COMPONENT(AdornRope, Component)
public:
    std::vector<AdornRopeNode> NodeAll;

    void Swing();

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void AddNode(Vector3 place);
    void JoinNodes();
    void SetDrag(float drag);

    Ref<LineRenderer> _lineRenderer;
    std::vector<Ref<Transform>> pos; // it is laid through these
    float Density = 0;               // links lie further apart than this
    int multiple = 2;                // points of the line for each link
    float time = 0, ctime = 0;       // s of a swing, and what is left of them
    Curve curve;                     // the force's factor, over the game's time
    Vector2 AddSpeed{-1, 0};
    float SwingDrag = 0.1f, ordinaryDrag = 20;
};

} // namespace game
