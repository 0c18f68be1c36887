#include "engine/codec/Pack.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/base/Error.h"
#include "engine/codec/Files.h"

namespace engine::codec {

namespace {

constexpr size_t kChunk = 1024;
constexpr int64_t kCountSize = 4, kEntrySize = 16; // bytes, without the path

// Writes files chunk by chunk and tells how far all of them are.
struct ChunkWriter {
    void Write(NewFile& file, std::string_view bytes) {
        for (size_t at = 0; at < bytes.size(); at += kChunk) {
            const std::string_view chunk = bytes.substr(at, kChunk);
            file.Write(chunk);
            done += chunk.size();
            if (progress) progress(all, done);
        }
    }
    const Pack::Progress& progress;
    int64_t all, done = 0;
};

struct PackReader {
    std::string_view Take(int64_t count) {
        if (count < 0 || size_t(count) > rest.size()) throw Error("it is cut short");
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    int32_t Number() {
        uint32_t number = 0;
        for (int shift = 0; const uint8_t byte : Take(4)) number |= uint32_t(byte) << shift, shift += 8;
        return int32_t(number);
    }
    std::string_view rest;
};

std::string NumberBytes(int64_t number) {
    return {char(number), char(number >> 8), char(number >> 16), char(number >> 24)};
}

bool StaysInside(const std::string& path) {
    if (path.find_first_of(std::string_view("\\\0", 2)) != path.npos) return false;
    const std::string steps = '/' + path + '/';
    return std::ranges::none_of(std::array{"//", "/./", "/../"},
                                [&](const char* step) { return steps.find(step) != steps.npos; });
}

void CheckPaths(const std::vector<Pack::Entry>& entries) {
    std::set<std::string> paths;
    for (const Pack::Entry& entry : entries) {
        if (!StaysInside(entry.path)) throw Error("\"" + entry.path + "\" is no path inside its folder");
        if (!paths.insert(entry.path).second) throw Error("\"" + entry.path + "\" is in it twice");
    }
    for (const std::string& path : paths) {
        const auto below = paths.lower_bound(path + '/');
        if (below != paths.end() && below->starts_with(path + '/'))
            throw Error("\"" + path + "\" is both a file and a folder");
    }
}

std::vector<Pack::Entry> ReadEntries(std::string_view bytes) {
    PackReader reader{bytes};
    const int32_t count = reader.Number();
    if (count < 0) throw Error("its count of files is negative");
    std::vector<Pack::Entry> entries;
    for (int32_t i = 0; i < count; ++i)
        entries.push_back(
            {reader.Number(), reader.Number(), reader.Number(), std::string(reader.Take(reader.Number()))});
    const int64_t end = bytes.size(), first = end - reader.rest.size();
    for (int64_t claimed = 0; const Pack::Entry& entry : entries) {
        claimed += entry.size;
        if (entry.size < 0 || entry.start < first || int64_t(entry.start) + entry.size > end ||
            claimed > end - first)
            throw Error("it does not hold the bytes that it claims for \"" + entry.path + "\"");
    }
    CheckPaths(entries);
    std::ranges::stable_sort(entries, {}, &Pack::Entry::id);
    return entries;
}

} // namespace

void Pack::Write(const std::string& file, const std::vector<File>& files, const Progress& progress) {
    int64_t start = kCountSize, all = 0;
    for (const File& one : files) start += kEntrySize + one.path.size(), all += one.bytes.size();
    if (start + all > INT32_MAX) throw Error(file + " would be larger than 2 GiB");

    NewFile pack(file);
    pack.Write(NumberBytes(files.size()));
    for (int64_t id = 0; const File& one : files) {
        if (!StaysInside(one.path)) throw Error("\"" + one.path + "\" cannot be packed under this name");
        pack.Write(NumberBytes(id++) + NumberBytes(start) + NumberBytes(one.bytes.size()) +
                   NumberBytes(one.path.size()) + one.path);
        start += one.bytes.size();
    }
    ChunkWriter writer{progress, all};
    for (const File& one : files) writer.Write(pack, one.bytes);
    pack.Finish();
}

Pack::Pack(const std::string& file) : m_Bytes(ReadFile(file)) {
    try {
        m_Entries = ReadEntries(m_Bytes);
    } catch (const Error& error) {
        throw Error(file + " is no sound pack: " + error.what());
    }
}

void Pack::Unpack(const std::string& prefix, const Progress& progress) const {
    ChunkWriter writer{progress, 0};
    for (const Entry& entry : m_Entries) writer.all += entry.size;
    for (const Entry& entry : m_Entries) {
        std::filesystem::create_directories(std::filesystem::absolute(prefix + entry.path).parent_path());
        NewFile file(prefix + entry.path);
        writer.Write(file, std::string_view(m_Bytes).substr(entry.start, entry.size));
        file.Finish();
    }
}

} // namespace engine::codec
