#include "engine/resource/ResourceLoader.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Error.h"
#include "engine/type/TypeInfo.h"

namespace engine {

namespace {

std::vector<const ResourceLoader*>& Loaders() {
    static std::vector<const ResourceLoader*> loaders; // filled before main
    return loaders;
}

std::string ReadAll(const std::string& path) {
    std::ifstream stream(path, std::ios::binary);
    std::ostringstream text;
    text << stream.rdbuf();
    if (!stream) throw Error(path + ": cannot be read");
    return std::move(text).str();
}

} // namespace

std::string ResourceFile::Read() const { return ReadAll(OnDisk()); }

std::optional<std::string> ResourceFile::ReadBeside(std::string_view ending) const {
    const std::string path = m_Stem + std::string(ending);
    if (!std::filesystem::is_regular_file(path)) return {};
    return ReadAll(path);
}

ResourceLoader::ResourceLoader(std::vector<std::string> endings, std::vector<const TypeInfo*> types)
    : m_Endings(std::move(endings)), m_Types(std::move(types)) {
    // The order of registration is the linker's; that of the endings is ours.
    Loaders().insert(std::ranges::upper_bound(Loaders(), m_Endings, {}, &ResourceLoader::m_Endings), this);
}

bool ResourceLoader::Makes(const TypeInfo& wanted) const {
    return std::ranges::any_of(m_Types,
                               [&](const TypeInfo* made) { return made->IsA(wanted) || wanted.IsA(*made); });
}

const std::vector<const ResourceLoader*>& ResourceLoader::All() { return Loaders(); }

} // namespace engine
