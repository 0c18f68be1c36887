/*
 * Reads a table of names and numbers from a .json file and checks it as a whole: one bad entry,
 * and the caller gets an empty table and a line in the log.
 */
#include "engine/base/NameTable.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/ResourceFile.h"
#include "engine/type/Content.h"

namespace engine {

static NameTable Read(std::string_view path, int limit) {
    const auto file = ResourceFile::Find(path, {".json"});
    if (!file) throw Error("there is no table " + std::string(path) + ".json");
    const Content content = Content::Parse(file->Read(), file->OnDisk());
    NameTable table;
    for (const auto& [name, value] : content.Members()) {
        // Anything but an integer becomes -1 and fails the same range check. With a limit of 32, 0
        // to 31 pass.
        const int number = value.GetKind() == Content::Kind::Int ? value.AsInt() : -1;
        if (number < 0 || number >= limit)
            throw Error(file->OnDisk() + ": " + name + ": wants a number from 0 to " +
                        std::to_string(limit - 1));
        // A number may stand only once, so that it leads back to one name.
        const auto same = std::ranges::find(table, number, &NameTable::value_type::second);
        if (same != table.end())
            throw Error(file->OnDisk() + ": " + name + " and " + same->first + " have the same number");
        table.emplace_back(name, number);
    }
    return table;
}

NameTable ReadNameTable(std::string_view path, int limit) {
    try {
        return Read(path, limit);
    } catch (const Error& error) {
        Log::Error(error.what());
        return {};
    }
}

} // namespace engine
