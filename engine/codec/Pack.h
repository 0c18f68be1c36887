#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine::codec {

// Many files in one, below 2 GiB: their count, an entry for each (id, start, size, length of the path, path),
// then their bytes. Numbers have 32 bits, little-endian. All of it throws Error, and works on any thread.
class Pack {
public:
    struct File {
        std::string path, bytes;
    };
    struct Entry {
        int32_t id = 0, start = 0, size = 0;
        std::string path; // "Levels/1/map.txt"
    };
    using Progress = std::function<void(int64_t all, int64_t done)>; // bytes; after each 1024 of a file

    static void Write(const std::string& file, const std::vector<File>& files, const Progress& progress = {});

    // Refuses a pack that is cut short, claims sizes that it does not have, or names a path outside its
    // folder.
    explicit Pack(const std::string& file);
    const std::vector<Entry>& Entries() const { return m_Entries; }              // by id
    void Unpack(const std::string& prefix, const Progress& progress = {}) const; // each to prefix + path

private:
    std::string m_Bytes;
    std::vector<Entry> m_Entries;
};

} // namespace engine::codec
