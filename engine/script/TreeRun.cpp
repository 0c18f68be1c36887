/*
 * Drives one copied tree: Tick wakes all tasks the first time, then rechecks conditions and
 * advances the root, while Step reaches the running tasks. A hook may stop the run, so m_Stopped
 * is asked again before the next call.
 */
#include "engine/script/TreeRun.h"

#include "engine/script/TreeAsset.h"

namespace engine {

TreeRun::TreeRun(SceneObject& object, const TreeAsset& asset, const ScriptVariables& variables)
    : m_Object(object), m_Stopped(!asset.Root()) {
    if (m_Stopped) return;
    m_Root = CopyOf(*asset.Root(), VariableScope(variables));
    Visit(*m_Root, [this](TreeTask& task) { task.m_Tree = this; });
}

void TreeRun::Visit(TreeTask& task, const std::function<void(TreeTask&)>& visit) {
    visit(task);
    for (const auto& child : task.Below()) Visit(*child, visit);
}

void TreeRun::Tick() {
    if (m_Stopped) return;
    if (++m_Ticks == 1)
        Visit(*m_Root, [this](TreeTask& task) {
            if (!m_Stopped) task.m_Failed = !task.Call("OnAwake", [&] { task.OnAwake(); });
        });
    // Before Advance, so that a group moved back to a changed condition goes on from there in this
    // tick.
    if (!m_Stopped) m_Root->Recheck();
    if (!m_Stopped && m_Root->Advance() != TaskStatus::Running) m_Stopped = true;
}

void TreeRun::Step() {
    if (m_Stopped) return;
    Visit(*m_Root, [this](TreeTask& task) {
        if (m_Stopped || !task.m_Running) return;
        if (!task.Call("OnStep", [&] { task.OnStep(); })) task.m_Failed = true;
    });
}

void TreeRun::Stop() {
    // Set before the hooks run, so that a Stop from within OnEnd returns at once.
    if (std::exchange(m_Stopped, true)) return;
    Visit(*m_Root, [](TreeTask& task) { task.End(); });
}

} // namespace engine
