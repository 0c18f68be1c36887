/*
 * Holds a place on a path as a segment and a part of it, and moves it by projecting points onto
 * the segments. Moves change only these two numbers, never the corners, and do nothing on a path
 * of fewer than two. The third coordinate is carried along in Position but counts in no distance.
 */
#include "engine/navigation/PathCursor.h"

#include "engine/base/Maths.h"

namespace engine {

void PathCursor::SetPath(std::vector<Vector3> corners) {
    m_Corners.clear();
    // Drops a corner at the same x and y as the one before, even at another height: ClosestPart
    // and MoveToCircle divide by the squared length of a segment.
    for (const Vector3 corner : corners)
        if (m_Corners.empty() || Vector2(corner) != Vector2(m_Corners.back())) m_Corners.push_back(corner);
    m_Segment = 0;
    m_Part = 0;
}

Vector3 PathCursor::Position() const {
    if (m_Corners.size() < 2) return m_Corners.empty() ? Vector3() : m_Corners.front();
    return Lerp(m_Corners[m_Segment], m_Corners[m_Segment + 1], m_Part);
}

float PathCursor::RemainingDistance() const {
    if (m_Corners.size() < 2) return 0;
    float distance = Distance(Vector2(Position()), Vector2(m_Corners[m_Segment + 1]));
    for (size_t i = m_Segment + 2; i < m_Corners.size(); ++i)
        distance += Distance(Vector2(m_Corners[i - 1]), Vector2(m_Corners[i]));
    return distance;
}

// Projects the point onto the segment: from (0, 0) to (4, 0), the point (1, 3) gives 4 / 16 =
// 0.25.
float PathCursor::ClosestPart(size_t segment, Vector3 point) const {
    const Vector2 start(m_Corners[segment]), way = Vector2(m_Corners[segment + 1]) - start;
    return Clamp01(Dot(Vector2(point) - start, way) / way.LengthSquared());
}

void PathCursor::MoveToClosest(Vector3 point) {
    if (m_Corners.size() < 2) return;
    while (true) {
        m_Part = ClosestPart(m_Segment, point);
        // Crosses a corner only if the next segment has a closer place beyond it. When the corner
        // itself is closest to both, the loop ends instead of swinging between them.
        if (m_Part == 1 && !IsLast() && ClosestPart(m_Segment + 1, point) > 0)
            ++m_Segment;
        else if (m_Part == 0 && m_Segment > 0 && ClosestPart(m_Segment - 1, point) < 1)
            --m_Segment;
        else
            return;
    }
}

void PathCursor::MoveToCircle(Vector3 centre, float radius) {
    if (m_Corners.size() < 2) return;
    const auto isInside = [&](Vector3 point) { return Distance(Vector2(point), Vector2(centre)) <= radius; };
    while (!isInside(Position())) { // to the closest place ahead, or into the circle
        // The maximum keeps the cursor from going back when the closest place lies behind it.
        m_Part = std::max(m_Part, ClosestPart(m_Segment, centre));
        if (isInside(Position())) break;
        if (m_Part < 1 || IsLast() || ClosestPart(m_Segment + 1, centre) == 0) return;
        ++m_Segment;
        m_Part = 0;
    }
    // Corners inside the circle are passed, as the path leaves it later. If the last one is inside
    // too, the cursor stays at the end.
    while (isInside(m_Corners[m_Segment + 1])) {
        m_Part = 1;
        if (IsLast()) return;
        ++m_Segment;
    }
    // The segment leaves the circle: |start + part * way - centre| = radius, the greater solution.
    const Vector2 start = Vector2(m_Corners[m_Segment]) - Vector2(centre);
    const Vector2 way = Vector2(m_Corners[m_Segment + 1]) - Vector2(m_Corners[m_Segment]);
    // The half-b form of the quadratic formula. From the centre along (10, 0) with radius 2: a =
    // 100, b = 0, c = -4, so the part is sqrt(400) / 100 = 0.2, which is 2 along. The maximum
    // catches rounding below zero.
    const float a = way.LengthSquared(), b = Dot(start, way), c = start.LengthSquared() - radius * radius;
    m_Part = Clamp01((std::sqrt(std::max(0.0f, b * b - a * c)) - b) / a);
}

} // namespace engine
