#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace engine {

// The plane in which flyers move: x and y.
struct MovementPlane {
    Vector2 ToPlane(Vector3 point) const { return Vector2(point); }
    Vector3 ToWorld(Vector2 point, float elevation = 0) const { return {point.x, point.y, elevation}; }
};

// The answer to a Seeker's request.
class PathResult {
public:
    PathResult(Vector3 start, std::vector<Vector3> corners) : m_Start(start), m_Corners(std::move(corners)) {}

    bool HasError() const { return m_Corners.empty(); } // no way, or the start lies outside every area
    // From start to goal, few: straight where the way is free. One when the start is the goal.
    const std::vector<Vector3>& Corners() const { return m_Corners; }
    Vector3 StartPoint() const { return m_Start; } // as it was requested
    MovementPlane Plane() const { return {}; }

private:
    Vector3 m_Start;
    std::vector<Vector3> m_Corners;
};

} // namespace engine
