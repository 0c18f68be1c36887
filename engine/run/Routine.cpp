/*
 * Runs coroutines in stretches, from one wait to the next. A RoutineRun keeps a stack of handles
 * with the outermost routine at the bottom, and GoOn resumes the top one until a Wait is set or
 * the outermost has ended. Awaiting a routine pushes it through Enter; awaiting a Wait leaves its
 * address through SetWait, and RunRoutines asks that Wait whenever its moment comes. A
 * RoutineHandle refers to its run only weakly.
 */
#include "engine/run/Routine.h"

#include <vector>

#include "engine/base/Log.h"
#include "engine/base/WalkList.h"
#include "engine/object/World.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"

namespace engine {

// A started routine with those that it waits for.
class RoutineRun {
public:
    RoutineRun(Component* owner, Routine routine, std::shared_ptr<void> kept)
        : m_Owner(owner), m_Kept(std::move(kept)), m_Routine(std::move(routine)) {
        Enter(m_Routine.m_Handle);
    }

    static RoutineHandle Start(Component* owner, Routine routine, std::shared_ptr<void> kept);
    static WalkList<RoutineRun>& All() { return OfRun<WalkList<RoutineRun>>(); }

    bool IsOver() const { return m_Over; }
    bool IsOwnedBy(const Component& component) const { return m_Owner == &component; }
    bool IsIn(const Component& component) const; // is in one of its functions
    void GoOnAt(Moment moment);
    void Stop();

    void Enter(Routine::Handle routine) {
        routine.promise().m_Run = this;
        m_Handles.push_back(routine);
    }
    void SetWait(const Wait& wait) { m_Wait = &wait; }

private:
    void GoOn();
    void Free();
    void Report(const std::exception_ptr& error) const;

    Ref<Component> m_Owner;
    // Declared before m_Routine and so destroyed after it: a lambda kept here outlives the
    // coroutine that uses its captures.
    std::shared_ptr<void> m_Kept;
    Routine m_Routine;
    std::vector<Routine::Handle> m_Handles; // each one waits for the next
    const Wait* m_Wait = nullptr;           // lives in the last routine while that stands still
    bool m_Going = false;
    bool m_Over = false;
};

// The first stretch runs inside this call, up to the first wait. The run is in the list before
// that, so that stopping by component can already find it.
RoutineHandle RoutineRun::Start(Component* owner, Routine routine, std::shared_ptr<void> kept) {
    const auto run = std::make_shared<RoutineRun>(owner, std::move(routine), std::move(kept));
    All().Add(run);
    run->GoOn();
    return RoutineHandle(run);
}

bool RoutineRun::IsIn(const Component& component) const {
    return std::ranges::any_of(
        m_Handles, [&](Routine::Handle routine) { return routine.promise().m_Self == component.Id(); });
}

void RoutineRun::GoOnAt(Moment moment) {
    if (m_Wait && m_Wait->m_Moment == moment && m_Wait->IsOver()) GoOn();
}

void RoutineRun::GoOn() {
    // Resuming destroys the awaited Wait, so its address is dropped first; the loop also takes an
    // empty m_Wait as leave to go on.
    m_Wait = nullptr;
    m_Going = true;
    while (!m_Over && !m_Wait) {
        m_Handles.back().resume();
        // After an await of another routine the top is that new one, still unstarted, and the next
        // pass resumes it.
        if (!m_Handles.back().done()) continue;
        if (m_Handles.size() == 1) {
            // No routine waits for the outermost one, so its error goes to the log's guard instead
            // of a waiter.
            Report(m_Handles.back().promise().m_Error);
            m_Over = true;
        } else {
            m_Handles.pop_back();
        }
    }
    m_Going = false;
    if (m_Over) Free();
}

void RoutineRun::Stop() {
    if (m_Over) return;
    m_Over = true;
    // A routine that stops itself is still executing, and its frame must not be destroyed under
    // it. It runs on to its next wait or its end, and GoOn frees it then.
    if (!m_Going) Free();
}

void RoutineRun::Free() {
    m_Handles.clear();
    const Routine ended = std::move(m_Routine); // the locals go, those of the innermost routine first
}

void RoutineRun::Report(const std::exception_ptr& error) const {
    if (error) World::Guard(m_Owner, "a routine", [&] { std::rethrow_exception(error); });
}

void RunRoutines(Moment moment) {
    RoutineRun::All().Walk([&](RoutineRun& run) { run.GoOnAt(moment); });
}

// One routine of the component anywhere in the stack ends the whole run, even if another component
// started it.
void EndRoutinesOf(const Component& component) {
    RoutineRun::All().Walk([&](RoutineRun& run) {
        if (run.IsOwnedBy(component) || run.IsIn(component)) run.Stop();
    });
}

void EndRoutines() {
    RoutineRun::All().Walk([](RoutineRun& run) { run.Stop(); });
}

// Starting and stopping

RoutineHandle Component::StartRoutine(Routine routine, std::shared_ptr<void> kept) {
    // On an inactive object the routine is destroyed unstarted, and the empty handle returned says
    // that it is done.
    if (Object().IsActive()) return RoutineRun::Start(this, std::move(routine), std::move(kept));
    Log::Warning(Path() + ": no routine starts on an inactive object");
    return {};
}

void Component::StopAllRoutines() {
    RoutineRun::All().Walk([&](RoutineRun& run) {
        if (run.IsOwnedBy(*this)) run.Stop();
    });
}

RoutineHandle StartFreeRoutine(Routine routine, std::shared_ptr<void> kept) {
    return RoutineRun::Start(nullptr, std::move(routine), std::move(kept));
}

void RoutineHandle::Stop() const {
    if (const std::shared_ptr<RoutineRun> run = m_Run.lock()) run->Stop();
}

bool RoutineHandle::IsDone() const {
    const std::shared_ptr<RoutineRun> run = m_Run.lock();
    return !run || run->IsOver();
}

// Waiting

void Routine::await_suspend(Handle waiting) const { waiting.promise().m_Run->Enter(m_Handle); }

void Routine::await_resume() const {
    // An error that the waiting routine does not catch lands in its own promise and so climbs one
    // level at a time.
    if (m_Handle.promise().m_Error) std::rethrow_exception(m_Handle.promise().m_Error);
}

void Wait::await_suspend(Routine::Handle waiting) { waiting.promise().m_Run->SetWait(*this); }

NextFrame::NextFrame() : Wait(Moment::Frame), m_Frame(Clock::FrameNumber()) {}
// A wait made in frame 7, before that frame's routines go on, is over in frame 8 at the earliest.
bool NextFrame::IsOver() const { return Clock::FrameNumber() > m_Frame; }

Seconds::Seconds(float seconds) : m_End(Clock::GameTimeIn(seconds)) {}
bool Seconds::IsOver() const { return NextFrame::IsOver() && Clock::HasCome(Clock::GameTime(), m_End); }

RealSeconds::RealSeconds(float seconds) : m_End(Clock::RealTime() + seconds) {}
bool RealSeconds::IsOver() const { return NextFrame::IsOver() && Clock::HasCome(Clock::RealTime(), m_End); }

} // namespace engine
