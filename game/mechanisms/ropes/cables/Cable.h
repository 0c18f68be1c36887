#pragma once

#include <vector>

#include "game/mechanisms/ropes/cables/CableNode.h"

namespace engine {
class LineRenderer;
}

namespace game {

// What RopeAgile and RopeForce have in common: a chain of hinged nodes below their object, and its line.
class Cable {
public:
    virtual ~Cable() = default;

    float Length = 6, Density = 1;        // at the start: of all of it, and from node to node
    float CurDensity = 1;                 // the spacing in use
    std::vector<Ref<CableNode>> ropeNode; // from the fixed end

    int NodeCount() const { return int(ropeNode.size()); }

protected:
    struct NodeBody {
        float drag, angularDrag, gravityScale;
    };

    virtual Component& Owner() = 0;
    virtual CableNode& InitNode(SceneObject& object, int index) = 0; // makes it one, if it is none

    int NodesFor(float length, float spacing); // throws unless the spacing is above 0
    CableNode& NewNode();
    void HangStraight(
        const NodeBody& body); // builds it from Length and Density, out of the nodes that it has
    void NumberNodes();        // and tells them their neighbours
    void SizeNodes(float spacing) const;
    void Draw();

    Ref<LineRenderer> _lineRenderer; // unset: the one on its object
    int Smooth = 2;
};

} // namespace game
