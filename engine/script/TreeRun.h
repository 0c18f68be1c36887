#pragma once

#include <memory>

#include "engine/script/TreeTask.h"

namespace engine {

class ScriptVariables;
class TreeAsset;

// One run of a tree, with tasks of its own. Whoever calls it keeps it alive during the call, as a task may
// stop it.
class TreeRun {
public:
    TreeRun(SceneObject& object, const TreeAsset& asset, const ScriptVariables& variables);

    void Tick();
    void Step();
    void Stop(); // each running task gets its OnEnd, one whose hook is being called when that returns

    SceneObject& Object() const { return m_Object; }
    bool IsStopped() const { return m_Stopped; }
    int TickNumber() const { return m_Ticks; } // from 1

private:
    static void Visit(TreeTask& task, const std::function<void(TreeTask&)>& visit); // children after it

    SceneObject& m_Object; // lives at least as long as its component, which is kept for the frame
    std::unique_ptr<TreeTask> m_Root;
    int m_Ticks = 0;
    bool m_Stopped = false; // or finished
};

} // namespace engine
