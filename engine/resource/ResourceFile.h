#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A file below content/. Copies can be read on every thread.
class ResourceFile {
public:
    const std::string& Path() const { return m_Path; }       // "Sprites/Lamp": below content/, without ending
    const std::string& Ending() const { return m_Ending; }   // ".svg"
    std::string OnDisk() const { return m_Stem + m_Ending; } // for messages and libraries that open files
    std::string Read() const;                                // all bytes; throws Error
    std::optional<std::string> ReadBeside(
        std::string_view ending) const; // "Lamp.json" beside "Lamp.svg"; empty when there is none

    // With the first of the endings that exists. Throws Error for a path that leads out of content/.
    static std::optional<ResourceFile> Find(std::string_view path, const std::vector<std::string>& endings);
    // The paths of all files with this ending below a folder, in alphabetical order.
    static std::vector<std::string> List(std::string_view folder, std::string_view ending);
    // Another folder to look in after content/, such as tests/content/.
    static void AddRoot(std::string folder);
    static void RemoveRoot(const std::string& folder); // with the "/" at its end

    // For tests: while it lives, the files of a folder stand in for those of content/.
    struct Overlay {
        explicit Overlay(const std::string& folder);
        Overlay(const Overlay&) = delete;
        ~Overlay();
    };

private:
    std::string m_Path, m_Ending, m_Stem;
};

} // namespace engine
