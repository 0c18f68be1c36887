/*
 * Loads a tree with its variables and reports the ones its tasks name in vain.
 */
#include "engine/script/TreeAsset.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(TreeAsset) {
    FIELD(m_Root, "Root");
    FIELD(m_Variables, "Variables");
}

void TreeAsset::CheckFields(ContentReader& reader) const {
    if (!m_Root) return;
    const VariableScope scope(m_Variables);
    // The copy is dropped at once; only the names noted as missing matter.
    CopyOf(*m_Root, scope);
    if (!scope.Missing().empty())
        reader.Error("there are no such variables of these kinds: " + scope.Missing());
}

} // namespace engine
