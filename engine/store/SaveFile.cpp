#include "engine/store/SaveFile.h"

#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>
#include <nlohmann/json.hpp>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/type/Content.h"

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

// Replaces the file in one step: whatever stops the program, either the old or the new text is there.
void Replace(const std::string& path, const std::string& text) {
    const auto fail = [&] {
        throw Error("the save file " + path + " cannot be written: " + std::strerror(errno));
    };
    const std::string fresh = path + ".new";
    OpenFile file(std::fopen(fresh.c_str(), "wb"), std::fclose);
    if (!file || std::fwrite(text.data(), 1, text.size(), file.get()) != text.size() ||
        std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0)
        fail();
    file.reset();
    if (std::rename(fresh.c_str(), path.c_str()) != 0) fail();
}

std::optional<Saves::Value> ToValue(const Content& content) {
    switch (content.GetKind()) {
        case Content::Kind::Bool:
            return content.AsBool();
        case Content::Kind::Int:
            return content.AsInt();
        case Content::Kind::Float:
            return content.AsFloat();
        case Content::Kind::Text:
            return content.AsText();
        default:
            return {};
    }
}

} // namespace

SaveFile::SaveFile(std::string path) : m_Path(std::move(path)) {
    if (m_Path.empty()) return;
    std::string text;
    if (const int error = ReadWhole(m_Path, text)) {
        if (error != ENOENT) LeaveAlone(std::strerror(error));
        return;
    }
    try {
        Take(text);
    } catch (const Error& error) {
        PutAside(error.what());
    }
}

void SaveFile::LeaveAlone(const std::string& reason) {
    Log::Error("The save file " + m_Path + " cannot be read, and stays as it is: " + reason);
    m_Path.clear();
    m_Trouble = Saves::Trouble::Unwritten;
}

void SaveFile::PutAside(const std::string& reason) {
    m_Values.clear();
    std::error_code error;
    std::string aside = m_Path + ".damaged";
    for (int i = 2; std::filesystem::exists(aside, error); ++i)
        aside = m_Path + ".damaged" + std::to_string(i);
    std::filesystem::rename(m_Path, aside, error);
    if (error) return LeaveAlone(reason);
    Log::Error("A damaged save file was put aside as " + aside + ": " + reason);
    m_Trouble = Saves::Trouble::Lost;
}

void SaveFile::Take(const std::string& text) {
    const Content content = Content::Parse(text, m_Path);
    if (content.GetKind() != Content::Kind::Object)
        throw Error(m_Path + " holds " + std::string(content.KindName()));
    for (const auto& [key, member] : content.Members()) {
        std::optional<Saves::Value> value = ToValue(member);
        if (!value) throw Error(m_Path + ": " + key + " holds " + std::string(member.KindName()));
        m_Values.emplace(key, std::move(*value));
    }
}

std::string SaveFile::ToJson() const {
    nlohmann::json json = nlohmann::json::object();
    for (const auto& [key, value] : m_Values) std::visit([&](const auto& v) { json[key] = v; }, value);
    return json.dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
}

void SaveFile::Write() {
    if (m_Path.empty() || !m_IsChanged) return;
    try {
        Replace(m_Path, ToJson());
        m_IsChanged = false;
    } catch (const Error& error) {
        Log::Once(LogKind::Error, error.what()); // the values stay in memory
        m_Trouble = Saves::Trouble::Unwritten;
    }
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
    const auto found = m_Values.find(key);
    if (found == m_Values.end()) return;
    m_Values.erase(found);
    m_IsChanged = true;
}

void SaveFile::DeletePrefix(std::string_view prefix) {
    if (std::erase_if(m_Values, [&](const auto& entry) { return entry.first.starts_with(prefix); }))
        m_IsChanged = true;
}

void SaveFile::DeleteAll() {
    m_Values.clear();
    std::error_code error;
    if (!m_Path.empty()) std::filesystem::remove(m_Path, error);
    m_IsChanged = bool(error); // then an empty one has to take its place
}

} // namespace engine
