#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

// Any number of corners, also concave, with holes. A room's floor is best one polygon: things slide over it
// without stumbling at joins.
class PolygonCollider final : public Collider {
    COMPONENT(PolygonCollider, Collider)
public:
    using Path = std::vector<Vector2>;

    // In the object's coordinates, wound either way: what lies within an odd number of paths is solid.
    const std::vector<Path>& Paths() const { return m_Paths; }
    // Without three real corners the collider is empty, which is logged.
    void SetPaths(std::vector<Path> paths);

private:
    std::vector<Path> m_Paths;
};

} // namespace engine
