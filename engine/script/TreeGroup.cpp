/*
 * Passes a group's end on to its children and reports nulls among them in content.
 */
#include "engine/script/TreeGroup.h"

#include "engine/script/TreeRun.h"
#include "engine/type/Fields.h"
#include "engine/type/NoNulls.h"

namespace engine {

DESCRIBED_FIELDS(TreeGroup) { FIELD(m_Children, "Children"); }

void TreeGroup::CheckFields(ContentReader& reader) const { ExpectNoNulls(m_Children, "Children", reader); }

void TreeGroup::OnEnd() {
    // A child that is not running gets no OnEnd, only its failure mark cleared.
    for (const auto& child : m_Children) child->End();
}

bool TreeGroup::IsTreeStopped() const { return m_Tree->IsStopped(); }

} // namespace engine
