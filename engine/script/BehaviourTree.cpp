/*
 * Drives a TreeRun for the tree that is set: OnFrame() creates and ticks it, OnStep() steps an
 * existing one, End() stops it.
 */
#include "engine/script/BehaviourTree.h"

#include "engine/run/Clock.h"
#include "engine/script/TreeRun.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(BehaviourTree) { PROPERTY(Tree); }

void BehaviourTree::SetTree(Ref<TreeAsset> tree) {
    m_Tree = std::move(tree);
    m_Variables = m_Tree ? m_Tree->Variables() : ScriptVariables();
    End();
}

void BehaviourTree::OnFrame() {
    if (!m_Tree || !IsActive() || Clock::TimeScale() == 0) return;
    if (!m_Run) m_Run = std::make_shared<TreeRun>(Object(), *m_Tree, m_Variables);
    const std::shared_ptr<TreeRun> run = m_Run; // a task may end it
    run->Tick();
}

void BehaviourTree::OnStep() {
    if (const std::shared_ptr<TreeRun> run = m_Run) run->Step();
}

void BehaviourTree::End() {
    // m_Run is emptied before Stop(), so that an OnEnd that comes back here finds no run to stop
    // twice.
    if (const std::shared_ptr<TreeRun> run = std::exchange(m_Run, nullptr)) run->Stop();
}

} // namespace engine
