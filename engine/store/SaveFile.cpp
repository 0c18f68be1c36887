#include "engine/store/SaveFile.h"

#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <nlohmann/json.hpp>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/type/Content.h"

namespace engine {

namespace {

// Replaces the file in one step: whatever stops the program, either the old or the new text is there.
void Replace(const std::string& path, const std::string& text) {
    const auto fail = [&] {
        throw Error("the save file " + path + " cannot be written: " + std::strerror(errno));
    };
    const std::string fresh = path + ".new";
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(fresh.c_str(), "wb"), std::fclose);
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
    if (m_Path.empty() || !std::filesystem::exists(m_Path)) return;
    try {
        Read();
    } catch (const Error& error) {
        m_Values.clear();
        Log::Error("A damaged save file was put aside as *.damaged: " + std::string(error.what()));
        std::error_code ignored;
        std::filesystem::rename(m_Path, m_Path + ".damaged", ignored);
    }
}

void SaveFile::Read() {
    std::ifstream file(m_Path, std::ios::binary);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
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

void SaveFile::Write() const {
    if (m_Path.empty()) return;
    try {
        Replace(m_Path, ToJson());
    } catch (const Error& error) {
        Log::Once(LogKind::Error, error.what()); // the values stay in memory
    }
}

const Saves::Value* SaveFile::Find(std::string_view key) const {
    const auto found = m_Values.find(key);
    return found == m_Values.end() ? nullptr : &found->second;
}

void SaveFile::Set(std::string_view key, Saves::Value value) {
    m_Values.insert_or_assign(std::string(key), std::move(value));
    Write();
}

void SaveFile::Delete(std::string_view key) {
    const auto found = m_Values.find(key);
    if (found == m_Values.end()) return;
    m_Values.erase(found);
    Write();
}

void SaveFile::DeletePrefix(std::string_view prefix) {
    if (std::erase_if(m_Values, [&](const auto& entry) { return entry.first.starts_with(prefix); })) Write();
}

void SaveFile::DeleteAll() {
    m_Values.clear();
    std::error_code error;
    if (!m_Path.empty()) std::filesystem::remove(m_Path, error);
    if (error) Log::Error("The save file " + m_Path + " cannot be deleted: " + error.message());
}

} // namespace engine
