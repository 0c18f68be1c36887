/*
 * Turns any set of corner paths into cleaned ones with solid on the left, and maps these into an
 * outline on request. SetPaths keeps the given paths beside the cleaned ones, so Paths() returns
 * what was set while Trace works from m_Solid.
 */
#include "engine/physics/PolygonCollider.h"

#include <algorithm>

#include "engine/geometry/Geometry.h"
#include "engine/physics/Outline.h"
#include "engine/physics/Setting.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(PolygonCollider) { PROPERTY(Paths); }

// Outlines run counter-clockwise and holes clockwise, so that solid lies on the left.
static std::vector<PolygonCollider::Corners> Solid(const std::vector<PolygonCollider::Corners>& paths) {
    std::vector<PolygonCollider::Corners> solid;
    // Paths that come back empty are dropped, so front() below always has a corner.
    for (const auto& path : paths)
        if (auto clean = geometry::Clean(path); !clean.empty()) solid.push_back(std::move(clean));
    const auto around = [&](const auto& path) {
        return std::ranges::count_if(solid, [&](const auto& other) {
            return &other != &path && physics::Outline::Polygon({other}).Contains(path.front());
        });
    };
    std::vector<bool> isHole;
    // An odd number of other paths around it makes a hole: an outer path has 0, a hole in it 1, an
    // island in that hole 2 and is solid again.
    for (const auto& path : solid) isHole.push_back(around(path) % 2 == 1);
    for (size_t i = 0; i < solid.size(); ++i)
        if ((geometry::Area(solid[i]) < 0) != isHole[i]) std::ranges::reverse(solid[i]);
    return solid;
}

void PolygonCollider::SetPaths(std::vector<Corners> paths) {
    // All corners are checked before anything is stored, so a throw leaves the collider as it was.
    for (const Corners& path : paths)
        for (Vector2 corner : path) physics::RequireFinite(*this, corner, "a corner of Paths");
    m_Solid = Solid(paths);
    m_Paths = std::move(paths);
    Changed();
}

physics::Outline PolygonCollider::Trace(const physics::Mapping& mapping) const {
    if (m_Solid.empty()) return {};
    std::vector<Corners> paths = m_Solid;
    for (Corners& path : paths) {
        for (Vector2& corner : path) corner = mapping.Point(corner);
        // Mirroring swaps left and right, so the order is reversed to keep solid on the left.
        if (Cross(mapping.x, mapping.y) < 0) std::ranges::reverse(path); // mirrored
    }
    return physics::Outline::Polygon(std::move(paths));
}

} // namespace engine
