#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

// Any number of corners, also concave, with holes. A room's floor is best one polygon: things slide over it
// without stumbling at joins.
class PolygonCollider final : public Collider {
    COMPONENT(PolygonCollider, Collider)
public:
    using Corners = std::vector<Vector2>;

    // In the object's coordinates, wound either way: what lies within an odd number of paths is solid.
    const std::vector<Corners>& Paths() const { return m_Paths; }
    // Without three real corners the collider is empty, which is logged.
    void SetPaths(std::vector<Corners> paths);
    const std::vector<Corners>& SolidPaths() const { return m_Solid; } // clean, with solid on the left

private:
    physics::Outline Trace(const physics::Mapping& mapping) const override;

    std::vector<Corners> m_Paths;
    std::vector<Corners> m_Solid;
};

} // namespace engine
