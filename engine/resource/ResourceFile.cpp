/*
 * Finds content files by a path without ending in a list of root folders, and reads them. The list
 * is shared by all threads and is reached only through WithRoots, which locks it. A found
 * ResourceFile holds plain strings, so later changes to the roots do not affect it. Overlay
 * changes the list for as long as it lives.
 */
#include "engine/resource/ResourceFile.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <mutex>
#include <sstream>

#include "engine/base/Application.h"
#include "engine/base/Error.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// The worker looks for files too.
void WithRoots(const std::function<void(std::vector<std::string>&)>& use) {
    // The lock is held while "use" runs, and the mutex is not recursive: a callback that calls
    // WithRoots again would hang.
    static std::mutex mutex;
    static std::vector<std::string> roots{Application::ContentFolder()};
    const std::lock_guard lock(mutex);
    use(roots);
}

// Gives a copy, so that slow searches on the disk do not hold the lock.
std::vector<std::string> Roots() {
    std::vector<std::string> copy;
    WithRoots([&](const auto& roots) { copy = roots; });
    return copy;
}

bool LeadsOut(std::string_view path) {
    if (path.starts_with('/') || path.find_first_of("\\:") != path.npos) return true;
    // The slashes around it let one search find ".." at the start, in the middle and at the end,
    // while a name such as "a..b" passes.
    return ("/" + std::string(path) + "/").find("/../") != std::string::npos;
}

std::string ReadAll(const std::string& path) {
    std::ifstream stream(path, std::ios::binary);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    if (!stream || stream.bad()) throw Error(path + ": cannot be read");
    return text;
}

} // namespace

std::string ResourceFile::Read() const { return ReadAll(OnDisk()); }

std::optional<std::string> ResourceFile::ReadBeside(std::string_view ending) const {
    const std::string path = m_Stem + std::string(ending);
    if (!fs::is_regular_file(path)) return {};
    return ReadAll(path);
}

std::optional<ResourceFile> ResourceFile::Find(std::string_view path,
                                               const std::vector<std::string>& endings) {
    if (LeadsOut(path)) throw Error("\"" + std::string(path) + "\" leads out of the content folder");
    // The root counts before the ending: with ".svg" and ".png" wanted, a Lamp.png in the first
    // root wins over a Lamp.svg in the second.
    for (const std::string& root : Roots())
        for (const std::string& ending : endings) {
            ResourceFile file;
            file.m_Path = path;
            file.m_Ending = ending;
            file.m_Stem = root + file.m_Path;
            std::error_code unreadable; // then it counts as missing
            if (fs::is_regular_file(file.OnDisk(), unreadable)) return file;
        }
    return {};
}

std::vector<std::string> ResourceFile::List(std::string_view folder, std::string_view ending) {
    std::vector<std::string> paths;
    for (const std::string& root : Roots()) {
        // A root without this folder gives an empty iteration instead of an exception.
        std::error_code missing;
        for (const auto& entry : fs::recursive_directory_iterator(root + std::string(folder), missing))
            if (entry.is_regular_file() && entry.path().extension() == ending)
                paths.push_back(fs::relative(entry.path(), root).replace_extension().generic_string());
    }
    std::ranges::sort(paths);
    // A file that stands in two roots is listed once. This needs the sorted order, as unique
    // compares only neighbours.
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

void ResourceFile::AddRoot(std::string folder) {
    // Stems are made by plain joining, so without the slash "tests" and "Lamp" would give
    // "testsLamp".
    if (!folder.ends_with('/')) folder += '/';
    WithRoots([&](auto& roots) {
        if (std::ranges::find(roots, folder) == roots.end()) roots.push_back(folder);
    });
}

void ResourceFile::RemoveRoot(const std::string& folder) {
    WithRoots([&](auto& roots) { std::erase(roots, folder); });
}

ResourceFile::Overlay::Overlay(const std::string& folder) {
    WithRoots([&](auto& roots) { roots.insert(roots.begin(), folder + "/"); });
}

// Takes away whatever root is first, so overlays must end in the reverse order of their beginning.
ResourceFile::Overlay::~Overlay() {
    WithRoots([](auto& roots) { roots.erase(roots.begin()); });
}

} // namespace engine
