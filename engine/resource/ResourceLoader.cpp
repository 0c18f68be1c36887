#include "engine/resource/ResourceLoader.h"

#include <algorithm>

#include "engine/type/TypeInfo.h"

namespace engine {

static std::vector<const ResourceLoader*>& Loaders() {
    static std::vector<const ResourceLoader*> loaders; // filled before main
    return loaders;
}

void ResourceLoader::Register() const {
    // The order of registration is the linker's; that of the endings is ours.
    Loaders().insert(std::ranges::upper_bound(Loaders(), m_Endings, {}, &ResourceLoader::m_Endings), this);
}

bool ResourceLoader::Makes(const TypeInfo& wanted) const {
    return std::ranges::any_of(m_Types,
                               [&](const TypeInfo* made) { return made->IsA(wanted) || wanted.IsA(*made); });
}

const std::vector<const ResourceLoader*>& ResourceLoader::All() { return Loaders(); }

} // namespace engine
