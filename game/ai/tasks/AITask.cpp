/*
 * Carries a tree's action through one run. Entry clears the status and the clock, then tries to
 * start; while CanStart refuses, each tick tries again and reports Running. Await functions set
 * the status to Running and return callbacks that settle it, and Tick reports it unless
 * overridden. The end calls the collected undo callbacks.
 */
#include "game/ai/tasks/AITask.h"

#include <ranges>

#include "engine/base/Error.h"
#include "engine/run/Clock.h"

namespace game {

TASK_SETTINGS(AITask)
TASK_SETTINGS(AICondition)

void ThrowNoOwner(const TypeInfo& type) { throw Error("the tree's parent has no " + type.Name()); }

void AITask::OnStart() {
    m_HasStarted = false;
    m_Status = TaskStatus::Success;
    m_Elapsed = 0;
    HasStarted();
}

bool AITask::HasStarted() {
    if (!m_HasStarted && CanStart()) {
        m_HasStarted = true;
        Start();
    }
    return m_HasStarted;
}

TaskStatus AITask::OnTick() {
    if (!HasStarted()) return TaskStatus::Running;
    m_Elapsed += Clock::FrameTime();
    return Tick();
}

void AITask::OnEnd() {
    // The list is emptied before the calls, so the next run begins with none; the newest undo goes
    // first.
    const std::vector<Callback<void()>> all = std::exchange(m_AtEnd, {});
    for (const Callback<void()>& undo : all | std::views::reverse) undo.Try(Object());
}

Callback<void(bool)> AITask::AwaitOutcome() {
    m_Status = TaskStatus::Running;
    return ThisRun([this](bool success) { m_Status = SuccessIf(success); });
}

Callback<void(bool)> AITask::AwaitSuccess() {
    m_Status = TaskStatus::Running;
    return ThisRun([this](bool success) { m_Status = RunningUntil(success); });
}

Callback<void(bool)> AITask::AwaitAnswer() {
    return [call = AwaitCall()](bool) { call(); };
}

Callback<void()> AITask::AwaitCall() {
    m_Status = TaskStatus::Running;
    return ThisRun([this] { m_Status = TaskStatus::Success; });
}

} // namespace game
