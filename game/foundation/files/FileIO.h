#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/Names.h"

namespace game::Util {

enum class Encoding { Utf8, Utf16 }; // the second little-endian, with a byte-order mark

// A file is a folder and a name, joined with nothing between them. Who takes both makes the folder when it is
// missing. Failures are thrown.
namespace FileIO {

using FileVisitor = std::function<void(const std::filesystem::directory_entry&)>;

void CreateSavePath(const std::string& path);
void CreateLoadPath(const std::string& path, const std::string& name); // an empty file, unless there is one

void Save(const std::string& path, const std::string& name, std::string_view com,
          Encoding e = Encoding::Utf8);
void SaveByte(const std::string& path, const std::string& name, std::string_view com);
void AppendSave(const std::string& path, const std::string& name, std::string_view com);

// Both make a missing file. A byte-order mark selects its own encoding.
std::string Load(const std::string& path, const std::string& name);
std::vector<std::string> LoadLines(const std::string& path, const std::string& name,
                                   Encoding e = Encoding::Utf8);
std::optional<std::string> LoadByte(const std::string& path, const std::string& name); // empty when missing

std::string Encode(std::string_view text, Encoding e);
std::string Decode(std::string_view bytes, Encoding e);

// By name; the second goes on into the folders, after their neighbouring files.
void ForMyDirectory(const std::string& path, const FileVisitor& fileinfo);
void ForDirectory(const std::string& path, const FileVisitor& fileinfo);
inline void getFileName(const std::string& path, int, const FileVisitor& fileinfo) {
    ForMyDirectory(path, fileinfo);
}
inline void getDirectory(const std::string& path, int, const FileVisitor& fileinfo) {
    ForDirectory(path, fileinfo);
}

bool isLoadPath(const std::string& path);                                // there is such a file
void Delete(const std::string& srcPath);                                 // a file, if it is there
void DelectDir(const std::string& srcPath);                              // all that is in the folder
void Rechristen(const std::string& srcPath, const std::string& endPath); // never over another file
std::string GetMD5HashFromFile(const std::string& path); // upper case; UtilFunc::GetMd5Hash: lower
int64_t FileSize(const std::string& filePath);           // of a folder: of all that is in it

// Show a folder or a text to the player, with the desktop's own programs. The first only logs a failure.
void OpenDirectory(const std::string& path);
void CmdOpenDirectory(const std::string& path);
void WinOperTxt(const std::string& path);

} // namespace FileIO
} // namespace game::Util
