#pragma once

#include "engine/base/Curve.h"
#include "game/mechanisms/ropes/cables/Cable.h"

namespace game {

class RopeForce;

class RopeForceNode final : public CableNode {
    COMPONENT(RopeForceNode, CableNode)
public:
    Ref<RopeForce> rope;
    Vector2 ForceDir; // the pull of its neighbours, in the last step

    void Init(RopeForce& _rope, int i);
};

// A cable of fixed length whose nodes pull each other together when it is stretched.
class RopeForce final : public Component, public Cable {
    COMPONENT(RopeForce, Component)
public:
    void SetRope();

protected:
    void OnStart() override { SetRope(); }
    void OnStep() override;
    void OnFrame() override { Draw(); }
    Component& Owner() override { return *this; }
    CableNode& InitNode(SceneObject& object, int index) override;

private:
    Vector2 PullOf(const CableNode& neighbour, const CableNode& node) const;
    void Force(RopeForceNode& node) const;

    Curve clip; // what is added to the pull, by the stretch beyond one spacing
};

} // namespace game
