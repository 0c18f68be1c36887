/*
 * Lays float points on whole-numbered cells and back, and answers the two questions that
 * triangulating asks in integers alone. The constructor picks one middle and one scale from the
 * bounds of all its outlines, and both conversions use them. Places can therefore be compared only
 * when they come from the same Grid.
 */
#include "engine/geometry/Grid.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"

namespace engine::geometry {

__extension__ typedef __int128 Wide;

constexpr double kFinest = 1 << 20; // cells a unit
constexpr double kReach = 1 << 29;  // cells from the middle: the cutting library is fast up to here

Grid::Grid(const std::vector<const Outline*>& shapes) {
    double low[2] = {HUGE_VAL, HUGE_VAL}, high[2] = {-HUGE_VAL, -HUGE_VAL};
    for (const Outline* shape : shapes)
        for (const Vector2 point : *shape) {
            if (!std::isfinite(point.x) || !std::isfinite(point.y))
                throw Error("geometry: a point is not finite");
            low[0] = std::min(low[0], double(point.x)), high[0] = std::max(high[0], double(point.x));
            low[1] = std::min(low[1], double(point.y)), high[1] = std::max(high[1], double(point.y));
        }
    // Without a point the bounds are still infinite and crossed: the middle stays 0 and the scale
    // 1.
    if (low[0] > high[0]) return;
    m_X = std::round((low[0] + high[0]) / 2);
    m_Y = std::round((low[1] + high[1]) / 2);
    // Halved until the farthest corner fits: at 1000 units from the middle, 1000 * 2^20 is above
    // 2^29 and 1000 * 2^19 is not.
    m_Scale = kFinest;
    while (std::max(high[0] - m_X, high[1] - m_Y) * m_Scale > kReach) m_Scale /= 2;
}

GridPoint Grid::operator()(Vector2 point) const {
    return {std::llround((point.x - m_X) * m_Scale), std::llround((point.y - m_Y) * m_Scale)};
}

Vector2 Grid::operator()(GridPoint point) const {
    return {float(double(point.x) / m_Scale + m_X), float(double(point.y) / m_Scale + m_Y)};
}

int Turn(GridPoint a, GridPoint b, GridPoint c) {
    const Wide left = Wide(b.x - a.x) * (c.y - a.y), right = Wide(b.y - a.y) * (c.x - a.x);
    return left > right ? 1 : left < right ? -1 : 0;
}

// Offsets of up to 2^30 cells make terms of up to 2^122, which need the 128 bits. A point on the
// circle itself gives 0 and so false, which keeps Mesh::Even from turning an edge back and forth.
bool InCircle(GridPoint a, GridPoint b, GridPoint c, GridPoint d) {
    const auto term = [&](GridPoint p, GridPoint q, GridPoint r) {
        const Wide x = p.x - d.x, y = p.y - d.y;
        return (x * x + y * y) * (Wide(q.x - d.x) * (r.y - d.y) - Wide(q.y - d.y) * (r.x - d.x));
    };
    return term(a, b, c) + term(b, c, a) + term(c, a, b) > 0;
}

} // namespace engine::geometry
