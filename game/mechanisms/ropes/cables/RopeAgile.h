#pragma once

#include "game/interactives/core/InteractiveComponent.h"
#include "game/mechanisms/ropes/cables/Cable.h"

namespace game {

class RopeAgile;

class RopeNode final : public CableNode {
    COMPONENT(RopeNode, CableNode)
public:
    Ref<RopeAgile> rope;

    void Init(RopeAgile& _rope, int i);
};

// A cable that "MSG_ACTIVATE" draws in (on) and pays out (off). Content needs to give it only its last node.
class RopeAgile final : public InteractiveComponent, public Cable {
    COMPONENT(RopeAgile, InteractiveComponent)
public:
    float CurLength = 0;    // what it may have now
    float RealityLen = 0;   // what its nodes span, and one spacing
    bool IsPull = false;    // somebody pulls the free end: nodes that are stuck are dragged after it
    bool isCrumble = false; // it has broken down; dragging a stuck node clears it
    bool ShortenIn = false; // the last Shortens changed the length

    void OnEventActivate(bool isACTIVATE) override;
    void Pull(bool isPull) { IsPull = isPull; }
    void EndRestrain() const; // brings all nodes within reach of the free end
    void Shortens();          // one step of the length alone
    float Distance(const CableNode& str, const CableNode& end) const; // along the cable
    void SetRope();

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnStep() override;
    void OnFrame() override { Draw(); }
    Component& Owner() override { return *this; }
    CableNode& InitNode(SceneObject& object, int index) override;

private:
    float Remainder(); // of the length, after whole spacings
    void UpdataRopeExtend();
    void ShapeNode(CableNode& node, float remainder) const;
    void LayToFreeEnd() const;
    void UpdataRopeShorten();
    void Updates();
    void PeakRestrain() const;
    void DragStuckNodes();

    float MaxLength = 10;
    float ScaleSpeed = 1;                     // units a second, in and out
    float MaxSpeed = 20;                      // of a node, along each axis
    std::vector<Ref<Collider>> PassesThrough; // machines that would press it through the floor, or lift it

    bool Shorten = false; // what it was told last
    bool isUpdataRopeShorten = false, isUpdataRopeExtend = false;
    float uDensity = 0; // the spacing that the nodes are sized for
};

} // namespace game
