/*
 * Holds one request and answers it from OnFrame, in a later frame than that of the request, with
 * the way of the first area around the start that has one.
 */
#include "engine/navigation/Seeker.h"

#include <utility>

#include "engine/navigation/NavArea.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Seeker) {}

void Seeker::Request(Vector3 from, Vector3 to, Answer answer) {
    m_From = from;
    m_To = to;
    m_Answer = std::move(answer);
    m_Frame = Clock::FrameNumber();
}

void Seeker::Cancel() { m_Answer = nullptr; }

void Seeker::OnFrame() {
    if (IsIdle() || m_Frame == Clock::FrameNumber()) return;
    std::vector<Vector3> corners;
    for (const Ref<NavArea>& area : NavArea::Around(Vector2(m_From))) {
        for (const Vector2 corner : area->FindWay(Vector2(m_From), Vector2(m_To))) corners.push_back(corner);
        if (!corners.empty()) break;
    }
    // The answer is taken out before it is called, so the Seeker is idle by then and the callee
    // can make a new request without losing it.
    std::exchange(m_Answer, nullptr)(PathResult(m_From, std::move(corners)));
}

} // namespace engine
