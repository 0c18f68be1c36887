#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/store/Saves.h"

namespace engine {

// The values of one save file, and the file itself: a JSON object.
class SaveFile {
public:
    // An empty path stays in memory. So does a file that is there but cannot be read: it is never touched.
    explicit SaveFile(std::string path);

    const Saves::Value* Find(std::string_view key) const;
    void Set(std::string_view key, Saves::Value value);
    void Delete(std::string_view key);
    void DeletePrefix(std::string_view prefix);
    void DeleteAll(); // the file goes too

    void Write(); // what has changed or is gone from the disk; after a failure the next call tries again
    Saves::Trouble Trouble() const { return m_Trouble; }

private:
    template <class Which>
    void DeleteAllThat(const Which& which);
    void Take(const std::string& text);
    void PutAside(const std::string& reason);
    void LeaveAlone(const std::string& reason);
    std::string ToJson() const;

    std::string m_Path;
    std::map<std::string, Saves::Value, std::less<>> m_Values;
    std::map<std::string, std::string, std::less<>> m_Unknown; // what a later version has saved, as JSON
    bool m_IsChanged = false;
    Saves::Trouble m_Trouble = Saves::Trouble::None;
};

} // namespace engine
