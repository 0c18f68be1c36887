/*
 * Runs a list of countdowns whose calls may add, remove or clear entries meanwhile. Add and Remove
 * only queue their entry, and the next Update applies both queues before it counts down.
 */
#include "game/foundation/time/TimedCalls.h"

#include <algorithm>

namespace game {

void TimedCalls::Add(const Handle& proc) {
    if (proc->place != TimerProc::Place::Nowhere) return;
    proc->place = TimerProc::Place::Joining;
    proc->list = this;
    m_Joining.push_back(proc);
}

void TimedCalls::Remove(const Handle& proc) {
    if (proc) m_Leaving.push_back(proc);
}

void TimedCalls::Clear() {
    // The handles live on with their holders, and Add would refuse an entry whose place was not
    // reset.
    for (const auto* list : {&m_List, &m_Joining})
        for (const Handle& proc : *list) proc->place = TimerProc::Place::Nowhere;
    *this = {};
}

static bool CanCall(const TimerProc& proc) { return (!proc.isOwnTest || proc.own) && proc.Call.IsAlive(); }

int TimedCalls::Count() const {
    const auto waits = [](const Handle& proc) { return CanCall(*proc); };
    return int(std::ranges::count_if(m_List, waits) + std::ranges::count_if(m_Joining, waits));
}

void TimedCalls::ChangeList() {
    // Joining comes before leaving, so an entry added and removed between two updates is dropped
    // uncalled.
    for (Handle& proc : m_Joining) {
        proc->place = TimerProc::Place::Listed;
        m_List.push_back(std::move(proc));
    }
    m_Joining.clear();
    if (m_Leaving.empty()) return;
    for (const Handle& proc : m_Leaving)
        if (proc->list == this) proc->place = TimerProc::Place::Nowhere;
    m_Leaving.clear();
    DropEnded();
}

void TimedCalls::DropEnded() {
    std::erase_if(m_List, [](const Handle& proc) { return proc->place != TimerProc::Place::Listed; });
}

void TimedCalls::Update(float deltaTime, float noScaleTime) {
    ChangeList();
    bool ended = false;
    // A call may clear everything; otherwise the list changes only here.
    for (size_t i = m_List.size(); i-- > 0;) {
        if (i >= m_List.size()) return;
        TimerProc& proc = *m_List[i];
        proc.SubTime(deltaTime, noScaleTime);
        if (proc.time > 0) continue;
        // Keeps the entry alive if its own call clears the list.
        const Handle kept = m_List[i];
        // After its call an entry may be cleared or already joining again; its place must not be
        // overwritten then.
        if (Call(proc) || proc.place != TimerProc::Place::Listed) continue;
        proc.place = TimerProc::Place::Nowhere;
        ended = true;
    }
    if (ended) DropEnded();
}

bool TimedCalls::Call(TimerProc& proc) {
    if (!CanCall(proc) || !proc.Call.Try(proc.own)) return false;
    // A loop of 3 gives three calls. 0 passes this line and ends at the last one, after a single
    // call.
    if (proc.loop > 0 && --proc.loop == 0) return false;
    // Added, not assigned: 0.02 s late with a period of 0.5 s leaves 0.48 s.
    proc.time += proc.duration;
    return proc.loop != 0;
}

} // namespace game
