#include "game/foundation/files/FileIO.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "game/foundation/debugging/debug.h"

namespace game::Util::FileIO {

namespace fs = std::filesystem;

constexpr std::string_view kUtf8Mark = "\xEF\xBB\xBF", kUtf16Mark = "\xFF\xFE";

static std::vector<fs::directory_entry> EntriesOf(const std::string& folder) {
    std::vector<fs::directory_entry> entries(fs::directory_iterator(folder), {});
    std::ranges::sort(entries);
    return entries;
}

void CreateSavePath(const std::string& path) {
    if (!path.empty()) fs::create_directories(path);
}

void CreateLoadPath(const std::string& path, const std::string& name) {
    if (!isLoadPath(path + name)) AppendSave(path, name, "");
}

std::string Encode(std::string_view text, Encoding e) {
    return e == Encoding::Utf16 ? std::string(kUtf16Mark) + codec::ToUtf16(text) : std::string(text);
}

std::string Decode(std::string_view bytes, Encoding e) {
    if (bytes.starts_with(kUtf8Mark)) return std::string(bytes.substr(kUtf8Mark.size()));
    if (bytes.starts_with(kUtf16Mark)) return codec::FromUtf16(bytes.substr(kUtf16Mark.size()));
    return e == Encoding::Utf16 ? codec::FromUtf16(bytes) : std::string(bytes);
}

void Save(const std::string& path, const std::string& name, std::string_view com, Encoding e) {
    SaveByte(path, name, Encode(com, e));
}

void SaveByte(const std::string& path, const std::string& name, std::string_view com) {
    CreateSavePath(path);
    codec::WriteFile(path + name, com);
}

void AppendSave(const std::string& path, const std::string& name, std::string_view com) {
    CreateSavePath(path);
    codec::AppendToFile(path + name, com);
}

std::string Load(const std::string& path, const std::string& name) {
    CreateLoadPath(path, name);
    return Decode(codec::ReadFile(path + name), Encoding::Utf8);
}

std::vector<std::string> LoadLines(const std::string& path, const std::string& name, Encoding e) {
    CreateLoadPath(path, name);
    const std::string text = Decode(codec::ReadFile(path + name), e);
    std::vector<std::string> lines;
    for (size_t at = 0; at < text.size();) {
        const size_t end = std::min(text.find_first_of("\r\n", at), text.size());
        lines.push_back(text.substr(at, end - at));
        at = end + (text.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

std::optional<std::string> LoadByte(const std::string& path, const std::string& name) {
    CreateSavePath(path);
    if (!isLoadPath(path + name)) return {};
    return codec::ReadFile(path + name);
}

void ForMyDirectory(const std::string& path, const FileVisitor& fileinfo) {
    for (const fs::directory_entry& entry : EntriesOf(path))
        if (entry.is_regular_file()) fileinfo(entry);
}

void ForDirectory(const std::string& path, const FileVisitor& fileinfo) {
    ForMyDirectory(path, fileinfo);
    for (const fs::directory_entry& entry : EntriesOf(path))
        if (entry.is_directory() && !entry.is_symlink()) ForDirectory(entry.path(), fileinfo);
}

bool isLoadPath(const std::string& path) {
    std::error_code unreachable;
    return fs::is_regular_file(path, unreachable);
}

void Delete(const std::string& srcPath) {
    if (isLoadPath(srcPath)) fs::remove(srcPath);
}

void DelectDir(const std::string& srcPath) {
    for (const fs::directory_entry& entry : EntriesOf(srcPath)) fs::remove_all(entry);
}

void Rechristen(const std::string& srcPath, const std::string& endPath) {
    if (fs::exists(endPath)) throw Error(endPath + " is there already");
    fs::rename(srcPath, endPath);
}

std::string GetMD5HashFromFile(const std::string& path) {
    if (!isLoadPath(path)) throw Error("<" + path + ">, 不存在");
    return codec::ToHex(codec::Md5OfFile(path), true);
}

int64_t FileSize(const std::string& filePath) {
    if (isLoadPath(filePath)) return fs::file_size(filePath);
    int64_t size = 0;
    ForDirectory(filePath, [&](const fs::directory_entry& file) { size += file.file_size(); });
    return size;
}

void OpenDirectory(const std::string& path) {
    debug::tryCatch([&] { CmdOpenDirectory(path); });
}

void CmdOpenDirectory(const std::string& path) {
    if (!fs::is_directory(path)) throw Error(path + " is no folder"); // the desktop might run it
    Log::Note(path);
    OpenOnDesktop(path);
}

void WinOperTxt(const std::string& path) { OpenOnDesktop(path); }

} // namespace game::Util::FileIO
