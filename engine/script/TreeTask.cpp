/*
 * Takes a task through its hooks: Advance enters it with OnStart and ticks it, End leaves it with
 * OnEnd, and Call turns an exception from a hook into a logged failure. While a hook is being
 * called, End does nothing to a running task but clear its failure mark.
 */
#include "engine/script/TreeTask.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/script/TreeRun.h"
#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(TreeTask) {}
DESCRIBED_FIELDS(Condition) {}

SceneObject& TreeTask::Object() const {
    if (!m_Tree) throw Error(DynamicType().Name() + " runs in no tree yet");
    return m_Tree->Object();
}

const TreeTask::Children& TreeTask::Below() const {
    static const Children none;
    return none;
}

void TreeTask::Recheck() {
    for (const auto& child : Below())
        if (child->m_Running && !m_Tree->IsStopped()) child->Recheck();
}

bool TreeTask::Call(const char* where, const std::function<void()>& hook) {
    bool fine = true;
    ++m_InHooks;
    try {
        hook();
    } catch (const std::exception& error) {
        Log::Error(Object(), DynamicType().Name() + "::" + where + ": " + error.what());
        fine = false;
    }
    --m_InHooks;
    // If the tree was stopped during the hook, the End that was refused then is made up for here.
    if (!fine || m_Tree->IsStopped()) End();
    return fine;
}

TaskStatus TreeTask::Advance() {
    if (std::exchange(m_Failed, false)) return TaskStatus::Failure;
    if (!m_Running) {
        // A child that ended in tick 5 and is entered again in tick 5 answers Running, so
        // repeating it cannot loop for ever.
        if (m_StartedIn == m_Tree->TickNumber()) return TaskStatus::Running; // once a tick
        m_StartedIn = m_Tree->TickNumber();
        m_Running = true;
        if (!Call("OnStart", [this] { OnStart(); })) return TaskStatus::Failure;
        if (m_Tree->IsStopped()) return TaskStatus::Running;
    }
    TaskStatus status = TaskStatus::Failure;
    Call("OnTick", [&] { status = Answer(); });
    if (status != TaskStatus::Running) End();
    return m_Tree->IsStopped() ? TaskStatus::Running : status;
}

void TreeTask::End() {
    m_Failed = false;
    if (m_InHooks > 0 || !std::exchange(m_Running, false)) return;
    Call("OnEnd", [this] { OnEnd(); });
    // Counted after OnEnd, so that callbacks from ThisRun still work within it.
    ++m_Run;
}

std::optional<TaskStatus> Condition::Ask() {
    TaskStatus answer = TaskStatus::Failure;
    Call("OnTick", [&] { answer = Answer(); });
    return answer;
}

} // namespace engine
