#pragma once

#include <memory>

#include "engine/script/ScriptVariables.h"
#include "engine/script/TreeTask.h"
#include "engine/type/Asset.h"

namespace engine {

// A behaviour tree as content: { "type": "TreeAsset", "Variables": { ... }, "Root": { "type": ... } }
class TreeAsset final : public Asset {
    ASSET(TreeAsset, Asset)
public:
    // Nothing changes an asset after loading, and each start of a tree makes its own tasks: this one will do.
    Ref<TreeAsset> Copy() { return *this; }

    const TreeTask* Root() const { return m_Root.get(); } // null for an empty tree
    const ScriptVariables& Variables() const { return m_Variables; }
    void CheckFields(ContentReader& reader) const;

private:
    std::unique_ptr<TreeTask> m_Root;
    ScriptVariables m_Variables;
};

} // namespace engine
