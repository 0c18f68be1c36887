/*
 * Reads a text of sections and "key=value" lines into ordered maps and writes it back. Load keeps
 * one object for each file in a run, so its callers share their changes, which stay in memory
 * until Save. Read and Save both rely on SectionBegunBy, which lets Save refuse whatever Read
 * would take differently.
 */
#include "game/foundation/unused/ConfigFileSave.h"

#include "engine/base/Error.h"
#include "engine/run/Run.h"
#include "game/foundation/files/FileIO.h"

namespace game::Util {

// The section that a line begins. "[]" is the one without a name.
static std::optional<std::string> SectionBegunBy(const std::string& line) {
    if (line == "[]") return "";
    // The search begins at 2 so that a name may start with a bracket: "[]a]" gives "]a". Text
    // after the closing bracket is ignored.
    const size_t end = line.find(']', 2);
    if (!line.starts_with('[') || end == line.npos) return {};
    return line.substr(1, end - 1);
}

ConfigFileSave& ConfigFileSave::Load(const std::string& path, const std::string& name) {
    auto& cache = OfRun<std::map<std::string, ConfigFileSave>>();
    if (const auto known = cache.find(path + name); known != cache.end()) return known->second;
    ConfigFileSave file;
    file.Path = path;
    file.Name = name;
    file.Read();
    // Stored only after Read, so a failed read leaves no half-filled entry. References into a
    // std::map stay valid when others are added.
    return cache[path + name] = std::move(file);
}

void ConfigFileSave::Read() {
    std::string section;
    for (const std::string& line : FileIO::LoadLines(Path, Name)) {
        if (const auto begun = SectionBegunBy(line))
            section = *begun;
        else if (const size_t gap = line.find('='); gap != line.npos)
            Set(section, line.substr(0, gap), line.substr(gap + 1));
    }
}

ConfigFileSave::Section& ConfigFileSave::SectionOf(const std::string& name) {
    if (!Data.Has(name)) Data.Set(name, {});
    return *Data.Find(name);
}

std::optional<std::string> ConfigFileSave::Get(const std::string& ComName, const std::string& Key) {
    Section& section = SectionOf(ComName);
    // Marks a key that was asked for but has no value. Save writes it as "key=", which reads back
    // as an empty text.
    if (!section.Has(Key)) section.Set(Key, std::nullopt);
    return *section.Find(Key);
}

void ConfigFileSave::Set(const std::string& ComName, const std::string& Key, std::string V) {
    SectionOf(ComName).Set(Key, std::move(V));
}

void ConfigFileSave::Save() const {
    std::string text;
    const auto add = [&](const std::string& line, bool readsBack) {
        if (!readsBack || line.find_first_of("\r\n") != line.npos)
            throw Error(Path + Name + ": a name or a value does not fit into a line of this format");
        text += line + '\n';
    };
    const auto addSection = [&](const std::string& name, const Section& section) {
        // The name "a]b" would read back as "a", and so it throws.
        add('[' + name + ']', SectionBegunBy('[' + name + ']') == name);
        for (const auto& [key, value] : section.Entries()) {
            const std::string line = key + '=' + value.value_or("");
            // Key "[a" with value "b]" would give "[a=b]", which Read takes for a section.
            add(line, key.find('=') == key.npos && !SectionBegunBy(line));
        }
        text += '\n';
    };
    if (const Section* nameless = Data.Find("")) addSection("", *nameless);
    Data.Visit([&](const std::string& name, const Section& section) {
        if (!name.empty()) addSection(name, section);
    });
    // Written only when the whole text is built, so a throw above leaves the file as it was.
    FileIO::Save(Path, Name, text, Encoding::Utf16);
}

} // namespace game::Util
