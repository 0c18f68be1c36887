#include "engine/script/BehaviourTree.h"

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(BehaviourTree) { FIELD(m_Tree, "Tree"); }

void BehaviourTree::SetTree(Ref<TreeAsset> tree) {
    NotBuilt("BehaviourTree::SetTree");
    m_Tree = std::move(tree);
}

} // namespace engine
