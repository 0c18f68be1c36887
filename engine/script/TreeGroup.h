#pragma once

#include "engine/script/TreeTask.h"

namespace engine {

// The base of tasks that run others. Their hooks use these calls only.
class TreeGroup : public TreeTask {
    DESCRIBED(TreeGroup, TreeTask)
public:
    void OnEnd() override; // ends the children
    void CheckFields(ContentReader& reader) const;

protected:
    TreeGroup() = default;
    int Count() const { return int(m_Children.size()); }
    // Enters the child or goes on with it. A child that was entered in this tick already waits for the next.
    TaskStatus Advance(int child) { return m_Children[child]->Advance(); }
    void End(int child) { m_Children[child]->End(); }
    std::optional<TaskStatus> AskChild(int child) { return m_Children[child]->Ask(); }
    TreeTask& Child(int child) const { return *m_Children[child]; }
    void RecheckChild(int child) { m_Children[child]->Recheck(); }
    bool IsTreeStopped() const;

private:
    const Children& Below() const final { return m_Children; }
    Children m_Children;
};

} // namespace engine
