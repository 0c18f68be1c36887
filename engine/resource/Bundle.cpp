/*
 * Unpacks a pack into a temporary folder on the worker, and offers that folder as a resource root
 * from Open until destruction. The destructor undoes both steps.
 */
#include "engine/resource/Bundle.h"

#include <cstdlib>
#include <filesystem>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/codec/Pack.h"
#include "engine/resource/ResourceFile.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Worker.h"

namespace engine {

std::future<std::unique_ptr<Bundle>> Bundle::Read(const std::string& file) {
    // The name is captured by copy, as the caller's string may be gone when the worker runs.
    return Worker::Run([file] {
        auto bundle = std::make_unique<Bundle>();
        bundle->Unpack(file);
        return bundle;
    });
}

void Bundle::Unpack(const std::string& file) {
    const codec::Pack pack(file);
    std::string scratch = std::filesystem::temp_directory_path() / "bundle-XXXXXX";
    // mkdtemp writes the folder's real name over the X letters in place.
    if (!mkdtemp(scratch.data())) throw Error("cannot unpack " + file + ": no temporary folder");
    m_Scratch = m_Root = scratch + '/';
    pack.Unpack(m_Scratch);
    for (const codec::Pack::Entry& entry : pack.Entries()) {
        // "level/a.png" gives the root "level/" and the name "a"; without a slash, find's npos
        // plus 1 is 0, and the root is the scratch folder.
        const size_t inside = entry.path.find('/') + 1;
        m_Root = m_Scratch + entry.path.substr(0, inside);
        m_AssetNames.push_back(std::filesystem::path(entry.path.substr(inside)).replace_extension());
    }
}

void Bundle::Open() {
    m_IsOpen = true;
    ResourceFile::AddRoot(m_Root);
}

Bundle::~Bundle() {
    if (m_IsOpen) ResourceFile::RemoveRoot(m_Root);
    if (m_IsOpen && !Application::IsQuitting()) // at the run's end everything is unloaded anyway
        for (const std::string& name : m_AssetNames) Resources::Unload(name);
    std::error_code ignored;
    std::filesystem::remove_all(m_Scratch, ignored);
}

} // namespace engine
