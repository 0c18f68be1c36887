#pragma once

#include <cstdint>
#include <vector>

#include "engine/geometry/Geometry.h"

namespace engine::geometry {

// A place in whole numbers. Questions about them are answered exactly, so that no rounding tears a mesh.
struct GridPoint {
    int64_t x = 0, y = 0;
    friend auto operator<=>(const GridPoint&, const GridPoint&) = default;
};

// Lays a fine grid over some outlines: its cells are a millionth of a unit wide, wider only for huge shapes.
class Grid {
public:
    explicit Grid(const std::vector<const Outline*>& shapes); // throws Error for a point that is not finite

    GridPoint operator()(Vector2 point) const;
    Vector2 operator()(GridPoint point) const;

private:
    double m_X = 0, m_Y = 0, m_Scale = 1;
};

// 1: a, b, c turn left; -1: right; 0: they lie on one line.
int Turn(GridPoint a, GridPoint b, GridPoint c);
// Whether d lies inside the circle through a, b, c, which turn left.
bool InCircle(GridPoint a, GridPoint b, GridPoint c, GridPoint d);

} // namespace engine::geometry
