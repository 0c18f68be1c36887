#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/store/Saves.h"

namespace engine {

// The values of one save file, and the file itself: a JSON object.
class SaveFile {
public:
    explicit SaveFile(std::string path); // an empty path stays in memory

    const Saves::Value* Find(std::string_view key) const;
    void Set(std::string_view key, Saves::Value value);
    void Delete(std::string_view key);
    void DeletePrefix(std::string_view prefix);
    void DeleteAll(); // the file goes too

private:
    void Read();
    void Write() const;
    std::string ToJson() const;

    std::string m_Path;
    std::map<std::string, Saves::Value, std::less<>> m_Values;
};

} // namespace engine
