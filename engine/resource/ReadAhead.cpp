/*
 * Reads a file and, through the texts in its content, the files that it names, and throws the
 * bytes away. ReadAhead and ReadNamedBy call each other until no new path turns up.
 */
#include "engine/resource/ReadAhead.h"

#include <set>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/resource/ResourceFile.h"
#include "engine/type/Content.h"

namespace engine {

static void ReadNamedBy(const Content& content) {
    // Any text with a slash is tried as a path; one that is none simply finds no file.
    if (const std::string& text = content.AsText(); text.find('/') != text.npos) ReadAhead(text);
    for (const Content& item : content.Items()) ReadNamedBy(item);
    for (const auto& [key, value] : content.Members()) ReadNamedBy(value);
}

void ReadAhead(const std::string& path) {
    // Has no lock, so calls must stay on one thread. A path is entered before its file is read,
    // which ends circles of files that name each other.
    static std::set<std::string> known;
    if (Application::IsQuitting()) return; // the run's end waits for the worker
    const std::string whole = path.substr(0, path.find('#'));
    if (!known.insert(whole).second) return;
    try {
        if (const auto picture = ResourceFile::Find(whole, {".svg"})) picture->Read();
        if (const auto file = ResourceFile::Find(whole, {".json"}))
            ReadNamedBy(Content::Parse(file->Read(), file->OnDisk()));
    } catch (const Error&) { // no path, or a fault that whoever loads it reports
    }
}

} // namespace engine
