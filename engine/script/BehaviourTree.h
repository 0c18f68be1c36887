#pragma once

#include <optional>

#include "engine/object/Component.h"
#include "engine/script/TreeAsset.h"

namespace engine {

// Runs a tree, from its root whenever it is switched on. Inside these calls nothing of a tree runs but OnEnd
// of its tasks: the new tree starts with the next frame.
class BehaviourTree : public ScriptRunner {
    COMPONENT(BehaviourTree, Component)
public:
    Ref<TreeAsset> Tree() const { return m_Tree; }
    // The tree's variables start with the asset's values when the tree is set and live until the next one.
    void SetTree(Ref<TreeAsset> tree); // ends a running one; empty: none

protected:
    void OnStep() override;
    void OnFrame() override;
    void OnDisabled() override { End(); }
    void OnDoomed() override { End(); }

private:
    void End();

    Ref<TreeAsset> m_Tree;
    std::shared_ptr<TreeRun> m_Run; // null until the first tick
};

} // namespace engine
