#include "engine/script/TreeGroup.h"

#include "engine/script/TreeRun.h"
#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(TreeGroup) { FIELD(m_Children, "Children"); }

void TreeGroup::OnEnd() {
    for (const auto& child : m_Children) child->End();
}

bool TreeGroup::IsTreeStopped() const { return m_Tree->IsStopped(); }

} // namespace engine
