#pragma once

#include <future>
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

    // Begins to write what has changed or is gone from the disk: one that stores slowly would stop the game.
    // After a failure the next call tries again, and waits until it knows.
    void Write();
    void Finish();    // waits for that
    bool IsWritten(); // with its last change
    Saves::Trouble Trouble();

private:
    template <class Which>
    void DeleteAllThat(const Which& which);
    void Take(const std::string& text);
    void PutAside(const std::string& reason);
    void LeaveAlone(const std::string& reason);
    std::string ToJson() const;
    void HearHowItWent();

    std::string m_Path;
    std::map<std::string, Saves::Value, std::less<>> m_Values;
    std::map<std::string, std::string, std::less<>> m_Unknown; // what a later version has saved, as JSON
    bool m_IsChanged = false;
    std::future<void> m_Writing; // the last one, until its end was heard of
    Saves::Trouble m_Trouble = Saves::Trouble::None;
};

} // namespace engine
