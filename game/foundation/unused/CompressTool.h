#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <string>

#include "game/foundation/Names.h"

// Folders into one file and back. A job that takes a FileChangeInfo, and all that say Async, run on a thread
// of their own and call back on it; the others throw.
namespace game {
namespace Compress {

using ProgressDelegate = std::function<void(int64_t fileSize, int64_t processSize)>;

struct FileChangeInfo {
    std::string inpath, outpath;
    ProgressDelegate progressDelegate = {};
    std::function<void()> finish = {};
    std::function<void(const std::exception&)> ex = {}; // without it a failure goes to the log
};

// A pack's paths begin with the name of the packed folder, and unpacking appends them to outpath.
namespace UPK::UPKFolder {

void PackFolder(const std::string& inpath, const std::string& outpath, const ProgressDelegate& progress = {});
void UnPackFolder(const std::string& inpath, const std::string& outpath,
                  const ProgressDelegate& progress = {});
void PackFolderAsync(FileChangeInfo info);
void UnPackFolderAsync(FileChangeInfo info);

} // namespace UPK::UPKFolder

// These tell no progress.
namespace LZMA::LZMAFile {

void Compress(const std::string& inpath, const std::string& outpath, const ProgressDelegate& progress = {});
void DeCompress(const std::string& inpath, const std::string& outpath, const ProgressDelegate& progress = {});
void CompressAsync(FileChangeInfo info);
void DeCompressAsync(FileChangeInfo info);

} // namespace LZMA::LZMAFile
} // namespace Compress

namespace CompressTool {

using Compress::FileChangeInfo;

void Compress(FileChangeInfo info);   // the pack stays beside the folder, as ".upk"
void UnCompress(FileChangeInfo info); // of a ".lzma" file
void ShowProgress(int64_t all, int64_t now);

} // namespace CompressTool
} // namespace game
