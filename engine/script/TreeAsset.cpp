#include "engine/script/TreeAsset.h"

#include "engine/type/Fields.h"

namespace engine {

ASSET_FIELDS(TreeAsset) {
    FIELD(m_Root, "Root");
    FIELD(m_Variables, "Variables");
}

void TreeAsset::OnLoaded() {}

} // namespace engine
