/*
 * Holds the values of one save file in memory and writes them back as a whole. The constructor
 * reads the file; after that edits change the maps and set m_IsChanged, and Write gives a finished
 * text to a queue that all files share. The result waits in m_Writing until HearHowItWent collects
 * it, which the other methods call before they judge the state. A damaged file is renamed, and one
 * that cannot be read is left alone by forgetting its path.
 */
#include "engine/store/SaveFile.h"

#include <unistd.h>

#include <climits>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/WorkQueue.h"

namespace engine {

namespace {

using OpenFile = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

// Gives the system's error number, or 0.
int ReadWhole(const std::string& path, std::string& text) {
    const OpenFile file(std::fopen(path.c_str(), "rb"), std::fclose);
    if (!file) return errno;
    char piece[4096];
    while (const size_t size = std::fread(piece, 1, sizeof piece, file.get())) text.append(piece, size);
    return std::ferror(file.get()) ? errno : 0;
}

std::string FolderOf(const std::string& path) { return std::filesystem::path(path).parent_path(); }

// Replaces the file in one step: whatever stops the program, either the old or the new text is there.
void Replace(const std::string& link, const std::string& text) {
    std::error_code error;
    // Renaming onto a link would put a plain file in its place. When there is no file yet this
    // fails, and the given path is used.
    const std::filesystem::path target = std::filesystem::canonical(link, error); // the link stays one
    const std::string path = error ? link : target.string(), fresh = path + ".new";
    const auto fail = [&] {
        // Taken first, since the removal may change errno.
        const std::string reason = std::strerror(errno);
        std::filesystem::remove(fresh, error); // on a full disk it would take another file's place
        throw Error("the save file " + path + " cannot be written: " + reason);
    };
    std::filesystem::create_directories(FolderOf(path), error); // it may have gone since the start
    OpenFile file(std::fopen(fresh.c_str(), "wb"), std::fclose);
    // The text has to be on the disk before the rename, or a power cut could leave the new name
    // with half of it.
    if (!file || std::fwrite(text.data(), 1, text.size(), file.get()) != text.size() ||
        std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0)
        fail();
    file.reset();
    if (std::rename(fresh.c_str(), path.c_str()) != 0) fail();
}

nlohmann::json Parse(const std::string& text) {
    const auto check = [](int depth, nlohmann::json::parse_event_t, const nlohmann::json&) {
        constexpr int kDeepest = 100; // who walks the tree must not run out of stack
        if (depth > kDeepest) throw Error("lists and objects are nested too deeply");
        return true;
    };
    // Bad syntax throws. Comments are accepted, but the next write loses them.
    return nlohmann::json::parse(text, check, true, true);
}

std::optional<Saves::Value> ToValue(const nlohmann::json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_string()) return json.get<std::string>();
    // NAN fails each comparison below, so what is no number ends as no value.
    const double number = json.is_number() ? json.get<double>() : NAN;
    // A whole number beyond int, such as 3000000000, gives no value, and Take then keeps its text
    // instead of a wrong number.
    if (json.is_number_integer() && number >= INT_MIN && number <= INT_MAX) return int(number);
    if (json.is_number_float() && std::isfinite(float(number))) return float(number);
    return {};
}

} // namespace

SaveFile::SaveFile(std::string path) : m_Path(std::move(path)) {
    if (m_Path.empty()) return;
    std::string text;
    if (const int error = ReadWhole(m_Path, text)) {
        // A file that does not exist yet is the normal first start: the path stays, and the first
        // write creates it.
        if (error != ENOENT) LeaveAlone(std::strerror(error));
        return;
    }
    try {
        Take(text);
    } catch (const std::exception& error) {
        PutAside(error.what());
    }
}

void SaveFile::LeaveAlone(const std::string& reason) {
    Log::Error("The save file " + m_Path + " cannot be read, and stays as it is: " + reason);
    // Without a path neither Write nor DeleteAll touches the disk. As no write can succeed then,
    // the trouble stays Unwritten.
    m_Path.clear();
    m_Trouble = Saves::Trouble::Unwritten;
}

void SaveFile::PutAside(const std::string& reason) {
    m_Values.clear();
    std::error_code error;
    std::string aside = m_Path + ".damaged";
    // Earlier damaged files stay: after .damaged come .damaged2, .damaged3 and so on.
    for (int i = 2; std::filesystem::exists(aside, error); ++i)
        aside = m_Path + ".damaged" + std::to_string(i);
    std::filesystem::rename(m_Path, aside, error);
    // It still lies at the path, where the next write would replace it.
    if (error) return LeaveAlone(reason);
    Log::Error("A damaged save file was put aside as " + aside + ": " + reason);
    m_Trouble = Saves::Trouble::Lost;
}

void SaveFile::Take(const std::string& text) {
    const nlohmann::json json = Parse(text);
    if (!json.is_object()) throw Error(std::string("it holds no object, but this: ") + json.type_name());
    // Lists, objects, null and numbers out of range cannot be had through Find, but go back into
    // the file as they were.
    for (const auto& [key, member] : json.items())
        if (std::optional<Saves::Value> value = ToValue(member))
            m_Values.emplace(key, std::move(*value));
        else
            m_Unknown.emplace(key, member.dump());
}

std::string SaveFile::ToJson() const {
    nlohmann::json json = nlohmann::json::object();
    // The known values come second, so that one set under the same key wins.
    for (const auto& [key, text] : m_Unknown) json[key] = nlohmann::json::parse(text);
    for (const auto& [key, value] : m_Values) std::visit([&](const auto& v) { json[key] = v; }, value);
    // Text that is no valid UTF-8 gets replacement characters; otherwise dump would throw, and
    // nothing would be saved.
    return json.dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
}

void SaveFile::Write() {
    static WorkQueue disk; // for all files, whose order counts when the program is killed in between
    // A failure sets m_IsChanged again, and so this call makes the next attempt.
    HearHowItWent();
    std::error_code error;
    // While the first write is still under way the file may be missing without being gone. With no
    // values there is nothing to bring back.
    const bool isGone = !m_Writing.valid() && !m_Values.empty() && !std::filesystem::exists(m_Path, error);
    if (m_Path.empty() || (!m_IsChanged && !isGone)) return;
    // Cleared together with making the text: a change during the write sets it again and goes into
    // the next one. The task owns its copies and never looks at the maps.
    m_IsChanged = false;
    m_Writing = disk.Run([path = m_Path, text = ToJson()] { Replace(path, text); });
    if (m_Trouble == Saves::Trouble::Unwritten) Finish();
}

void SaveFile::HearHowItWent() {
    if (!m_Writing.valid() || !IsReady(m_Writing)) return;
    try {
        // Throws what Replace threw. Either way m_Writing is no longer valid afterwards, so each
        // result is heard of once.
        m_Writing.get();
        // Lost stays for the whole run, since a good write does not bring the old values back.
        if (m_Trouble == Saves::Trouble::Unwritten) m_Trouble = Saves::Trouble::None;
    } catch (const Error& error) {
        Log::Once(LogKind::Error, error.what()); // the values stay in memory
        m_IsChanged = true;
        m_Trouble = Saves::Trouble::Unwritten;
    }
}

void SaveFile::Finish() {
    if (m_Writing.valid()) m_Writing.wait();
    HearHowItWent();
}

bool SaveFile::IsWritten() {
    HearHowItWent();
    // A write that has just failed counts as a change here, not as written.
    return !m_IsChanged && !m_Writing.valid();
}

Saves::Trouble SaveFile::Trouble() {
    HearHowItWent();
    return m_Trouble;
}

const Saves::Value* SaveFile::Find(std::string_view key) const {
    const auto found = m_Values.find(key);
    return found == m_Values.end() ? nullptr : &found->second;
}

void SaveFile::Set(std::string_view key, Saves::Value value) {
    m_Values.insert_or_assign(std::string(key), std::move(value));
    m_IsChanged = true;
}

void SaveFile::Delete(std::string_view key) {
    DeleteAllThat([&](const auto& entry) { return entry.first == key; });
}

void SaveFile::DeletePrefix(std::string_view prefix) {
    DeleteAllThat([&](const auto& entry) { return entry.first.starts_with(prefix); });
}

template <class Which>
void SaveFile::DeleteAllThat(const Which& which) {
    // Added, not joined by a logical or, which would skip the second map when the first had a
    // match. Deleting what is not there causes no write.
    if (std::erase_if(m_Values, which) + std::erase_if(m_Unknown, which) > 0) m_IsChanged = true;
}

void SaveFile::DeleteAll() {
    Finish(); // or it would come back
    m_Values.clear();
    m_Unknown.clear();
    std::error_code error;
    if (!m_Path.empty()) std::filesystem::remove(m_Path, error);
    // A file that was not there gives no error.
    m_IsChanged = bool(error); // then an empty one has to take its place
}

} // namespace engine
