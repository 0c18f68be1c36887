/*
 * Keeps the touches that a frame sees: Take records finger events as they come, and BeginFrame
 * drops ended touches and moves the others on. m_All and m_Fingers run side by side, entry i of
 * both being the same finger, so they must grow and shrink together.
 */
#include "engine/input/Touches.h"

#include <algorithm>

#include "engine/input/InputState.h"
#include "engine/run/Clock.h"

namespace engine {

using Phase = Touch::Phase;

const std::vector<Touch>& Touches::All() { return InputState::Current().touches.All(); }

static bool HasEnded(const Touch& touch) { return touch.phase >= Phase::Ended; }

void TouchList::BeginFrame() {
    for (size_t i = m_All.size(); i-- > 0;) {
        if (!HasEnded(m_All[i])) continue;
        m_All.erase(m_All.begin() + i);
        m_Fingers.erase(m_Fingers.begin() + i);
    }
    for (size_t i = 0; i < m_All.size(); ++i) {
        m_All[i].phase = m_Fingers[i].next;
        m_All[i].movement = {};
        m_All[i].time = Clock::RealFrameTime();
        m_Fingers[i].next = Phase::Stationary;
    }
}

void TouchList::Take(const FingerInput& input) {
    // A finger that ends in its first frame may come again in the same one: the last of a source counts.
    const auto finger = std::find_if(m_Fingers.rbegin(), m_Fingers.rend(),
                                     [&](const Finger& f) { return f.source == input.finger; });
    if (input.phase == Phase::Began) {
        m_All.push_back({++m_LastId, input.place, {}, Clock::RealFrameTime(), Phase::Began});
        m_Fingers.push_back({input.finger, Phase::Stationary});
        return;
    }
    if (finger == m_Fingers.rend()) return;
    // Turns the reverse position into an index: with 3 entries and the last one found, 3 - 0 - 1 =
    // 2.
    Touch& touch = m_All[m_Fingers.rend() - finger - 1];
    if (HasEnded(touch) || finger->next >= Phase::Ended) return;
    touch.movement += input.place - touch.position;
    touch.position = input.place;
    // A touch stays Began for its whole first frame; an end that comes meanwhile waits in next for
    // BeginFrame.
    if (touch.phase != Phase::Began)
        touch.phase = input.phase;
    else if (input.phase != Phase::Moved)
        finger->next = input.phase;
}

} // namespace engine
