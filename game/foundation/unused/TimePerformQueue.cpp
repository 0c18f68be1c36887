/*
 * Next takes the front node, runs its action and lets the Timer call Next again after the node's
 * time; an empty queue ends in Over.
 */
#include "game/foundation/unused/TimePerformQueue.h"

#include "game/foundation/debugging/debug.h"
#include "game/foundation/time/Timer.h"

namespace game::Util {

TimePerformQueue::TimePerformQueue(Callback<void()> finish, std::string name)
    : Name(std::move(name)), Id(debug::Sole()) {
    m_State->finish = std::move(finish);
}

void TimePerformQueue::Next() const {
    debug::tryCatch([this] {
        if (m_State->nodes.empty()) return Over();
        const Node node = std::move(m_State->nodes.front());
        // Taken out before the action runs, so the action may add nodes or call Over while its own
        // node stays intact.
        m_State->nodes.pop_front();
        node.action();
        Timer::Instance().Add(node.time, [queue = *this] { queue.Next(); });
    });
}

void TimePerformQueue::Over() const {
    m_State->nodes.clear();
    m_State->finish();
}

} // namespace game::Util
