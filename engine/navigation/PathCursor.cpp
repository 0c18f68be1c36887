#include "engine/navigation/PathCursor.h"

#include "engine/base/Log.h"

namespace engine {

void PathCursor::SetPath(std::vector<Vector3> corners) {
    m_Corners = std::move(corners);
    m_Segment = 0;
    m_Part = 0;
}

Vector3 PathCursor::Position() const { return NotBuilt("PathCursor::Position"), Vector3(); }
float PathCursor::RemainingDistance() const { return NotBuilt("PathCursor::RemainingDistance"), 0.0f; }
void PathCursor::MoveToClosest(Vector3) { NotBuilt("PathCursor::MoveToClosest"); }
void PathCursor::MoveToCircle(Vector3, float) { NotBuilt("PathCursor::MoveToCircle"); }

} // namespace engine
