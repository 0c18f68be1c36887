/*
 * Next takes one step and hands it a continuation that calls Next again, until no step is left and
 * Over calls the finish.
 */
#include "game/foundation/unused/PerformQueue.h"

#include "game/foundation/UtilSys.h"

namespace game::Util {

PerformQueue::PerformQueue(Callback<void()> finish, std::string name)
    : Name(std::move(name)), Id(debug::Sole()) {
    m_State->finish = std::move(finish);
}

void PerformQueue::Next() const {
    if (m_State->next >= m_State->steps.size()) return Over();
    // A copy, as an Add from inside the step may move the vector's elements.
    const Step step = m_State->steps[m_State->next++]; // first, as it may go on from inside its call
    UtilSys::toInvoke(step, [queue = *this] { queue.Next(); });
}

void PerformQueue::Over() const {
    // Emptied before finish is called, so steps that finish adds are kept.
    m_State->next = 0;
    m_State->steps.clear();
    UtilSys::toInvoke(m_State->finish);
}

} // namespace game::Util
