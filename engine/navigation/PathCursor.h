#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace engine {

// A point that walks along the corners of a path. Equal corners are fine. Distances are taken in the plane.
class PathCursor {
public:
    void SetPath(std::vector<Vector3> corners = {}); // starts at the first; none: no path
    bool IsValid() const { return !m_Corners.empty(); }
    Vector3 Position() const;        // zero without a path
    float RemainingDistance() const; // along the path to its end; 0 without one

    void MoveToClosest(Vector3 point); // either way, while the distance to the point shrinks
    // Forward only: to where the path leaves the circle, else to its end. Out of the circle's reach it goes
    // to the closest place ahead.
    void MoveToCircle(Vector3 centre, float radius);

private:
    float ClosestPart(size_t segment, Vector3 point) const; // of the segment, 0 to 1
    bool IsLast() const { return m_Segment + 2 >= m_Corners.size(); }

    std::vector<Vector3> m_Corners;
    size_t m_Segment = 0; // from this corner to the next
    float m_Part = 0;     // of the segment, 0 to 1
};

} // namespace engine
