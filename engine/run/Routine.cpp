#include "engine/run/Routine.h"

#include "engine/base/Log.h"

namespace engine {

void Routine::await_suspend(Handle) const { NotBuilt("Routine::await_suspend"); }
void Routine::await_resume() const {}
void Wait::await_suspend(Routine::Handle) { NotBuilt("Wait::await_suspend"); }
NextFrame::NextFrame() : Wait(Moment::Frame), m_Frame(0) {}
bool NextFrame::IsOver() const { return m_Frame == 0; }
Seconds::Seconds(float seconds) : m_End(seconds) {}
bool Seconds::IsOver() const { return m_End == 0; }
RealSeconds::RealSeconds(float seconds) : m_End(seconds) {}
bool RealSeconds::IsOver() const { return m_End == 0; }
void RoutineHandle::Stop() { NotBuilt("RoutineHandle::Stop"); }
RoutineHandle StartFreeRoutine(Routine, std::shared_ptr<void>) {
    NotBuilt("StartFreeRoutine");
    return {};
}
RoutineHandle Component::StartRoutine(Routine, std::shared_ptr<void>) {
    NotBuilt("Component::StartRoutine");
    return {};
}
void Component::StopAllRoutines() { NotBuilt("Component::StopAllRoutines"); }

} // namespace engine
