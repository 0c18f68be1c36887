/*
 * Looks up an asset by path and type in the current resource store, and hands back the first one
 * found as a plain pointer.
 */
#include "engine/resource/AssetReader.h"

#include "engine/base/Error.h"
#include "engine/resource/ResourceStore.h"
#include "engine/type/TypeInfo.h"

namespace engine {

Referable* AssetReader::FindAsset(const std::string& path, const TypeInfo& type) {
    const std::vector<Ref<Asset>> found = ResourceStore::Current().Get(path, type);
    if (!found.empty()) return found.front().Get();
    Error("there is no " + type.Name() + " \"" + path + "\"");
    return nullptr;
}

} // namespace engine
