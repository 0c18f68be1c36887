#pragma once

#include <optional>
#include <string>

#include "game/foundation/containers/SlotMap.h"

namespace game::Util {

// A file of sections with keys and values, in the INI style. Both keep their order.
class ConfigFileSave {
public:
    using Section = SlotMap<std::string, std::optional<std::string>>;

    // Read once in a run; a missing file is made.
    static ConfigFileSave& Load(const std::string& path, const std::string& name);

    std::optional<std::string> Get(const std::string& ComName,
                                   const std::string& Key); // adds what is missing
    void Set(const std::string& ComName, const std::string& Key, std::string V);
    void Save() const; // in UTF-16; throws for a text that would read back as something else

    std::string Path, Name;
    SlotMap<std::string, Section> Data;

private:
    void Read();
    Section& SectionOf(const std::string& name);
};

} // namespace game::Util
