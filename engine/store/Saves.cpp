/*
 * Keeps the files of the run open by name and passes reads and edits on to them. The first use of
 * a name loads its file, and later reads come from memory. Edits go through ChangeFile, which
 * settles the file's place in the order and then lets all files write; those without a change do
 * nothing. When the run ends, State waits for the disk, tries once more what failed, and waits
 * again.
 */
#include "engine/store/Saves.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/run/Run.h"
#include "engine/store/SaveClaim.h"
#include "engine/store/SaveFile.h"

namespace engine {

namespace {

struct State {
    // Only after the first wait is it known which writes failed, and WriteAll repeats just those.
    ~State() {
        Finish();
        WriteAll(); // what has failed
        Finish();
    }
    void Finish() {
        for (auto& [name, file] : files) file.Finish();
    }
    void WriteAll() {
        // Asked before each round, as the folder can be replaced while the game runs. Without the
        // claim the edits stay in memory.
        isCutOff = !KeepClaim();
        if (isCutOff) return;
        for (SaveFile* file : order) file->Write();
    }
    void MoveToEnd(SaveFile& file) {
        std::erase(order, &file);
        order.push_back(&file);
    }

    bool inMemory = false;
    bool lacksFolder = false;
    bool isCutOff = false; // by another program
    // A map never moves its entries, so the pointers in the order stay good when more files are
    // opened.
    std::map<std::string, SaveFile, std::less<>> files;
    std::vector<SaveFile*>
        order; // in which they changed: who is killed in between finds no later change alone
};

// An empty path makes a SaveFile that lives in memory.
std::string PathOf(std::string_view file) {
    if (OfRun<State>().inMemory) return "";
    const std::string folder = Application::SaveFolder();
    if (!folder.empty()) return folder + std::string(file);
    Log::Once(LogKind::Error, "There is no folder for save files: what is saved ends with the run");
    OfRun<State>().lacksFolder = true;
    return "";
}

SaveFile& Open(std::string_view file) {
    auto& files = OfRun<State>().files;
    const auto found = files.find(file);
    if (found != files.end()) return found->second;
    // Keeps the file directly in the folder of the saves: no separators, no "..", no hidden files.
    if (file.empty() || file.starts_with('.') || file.find_first_of("/\\") != file.npos)
        throw Error("\"" + std::string(file) + "\" is no name for a save file");
    SaveFile& opened = files.try_emplace(std::string(file), PathOf(file)).first->second;
    OfRun<State>().MoveToEnd(opened);
    return opened;
}

template <class Edit>
void ChangeFile(std::string_view file, const Edit& edit) {
    SaveFile& open = Open(file);
    // One with an unwritten change keeps its place. If A could not be written and B changed after
    // it, a new edit of A still leaves A ahead of B.
    if (open.IsWritten()) OfRun<State>().MoveToEnd(open);
    edit(open);
    OfRun<State>().WriteAll();
}

} // namespace

const Saves::Value* Saves::Find(std::string_view file, std::string_view key) { return Open(file).Find(key); }

void Saves::Write(std::string_view file, std::string_view key, Value value) {
    const float* number = std::get_if<float>(&value);
    // JSON cannot express infinity or NaN. What was saved under the key before stays.
    if (number && !std::isfinite(*number))
        return Log::Error("No number to save under " + std::string(key) + " in " + std::string(file));
    ChangeFile(file, [&](SaveFile& open) { open.Set(key, std::move(value)); });
}

void Saves::Delete(std::string_view file, std::string_view key) {
    ChangeFile(file, [&](SaveFile& open) { open.Delete(key); });
}
void Saves::DeletePrefix(std::string_view file, std::string_view prefix) {
    ChangeFile(file, [&](SaveFile& open) { open.DeletePrefix(prefix); });
}
void Saves::DeleteFile(std::string_view file) {
    ChangeFile(file, [](SaveFile& open) { open.DeleteAll(); });
}

Saves::Trouble Saves::WorstTrouble() {
    State& state = OfRun<State>();
    // The maximum relies on the order of the enumerators: None, Lost, Unwritten.
    Trouble worst = state.lacksFolder || state.isCutOff ? Trouble::Unwritten : Trouble::None;
    for (auto& [name, file] : state.files) worst = std::max(worst, file.Trouble());
    return worst;
}

void Saves::AwaitDisk() { OfRun<State>().Finish(); }

void Saves::StayInMemory() {
    // Set before the files are dropped, so that the next use opens them without a path, and empty.
    OfRun<State>().inMemory = true;
    OfRun<State>().order.clear();
    OfRun<State>().files.clear();
}

} // namespace engine
