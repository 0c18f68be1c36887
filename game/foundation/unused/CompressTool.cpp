/*
 * Packs a folder into one file, compresses that file, and does both in reverse. The plain
 * functions work on the calling thread and throw; the others hand one of them as a FileJob to
 * StartFileJob, which runs it through RunFileJob on a thread of its own. RunFileJob then turns the
 * outcome into a call of finish or ex, or into a log line. The jobs share nothing but the guarded
 * list of running futures.
 */
#include "game/foundation/unused/CompressTool.h"

#include <fmt/format.h>

#include <future>
#include <mutex>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/ScopeGuard.h"
#include "engine/codec/Files.h"
#include "engine/codec/Lzma.h"
#include "engine/codec/Pack.h"
#include "engine/resource/Worker.h"
#include "game/foundation/files/FileIO.h"

namespace game {

using Compress::FileChangeInfo;
using Compress::ProgressDelegate;
namespace UPKFolder = Compress::UPK::UPKFolder;
namespace LZMAFile = Compress::LZMA::LZMAFile;

namespace {

using FileJob = void (*)(const std::string& inpath, const std::string& outpath,
                         const ProgressDelegate& progress);

// The inner try covers the job alone, so a caller hears of either finish or ex, not of both. The
// outer one logs a failure without ex, and errors that finish or ex throw themselves; nobody reads
// the future, so they would be lost there.
void RunFileJob(FileJob job, const FileChangeInfo& info) try {
    try {
        job(info.inpath, info.outpath, info.progressDelegate);
    } catch (const std::exception& error) {
        if (!info.ex) throw;
        return info.ex(error);
    }
    if (info.finish) info.finish();
} catch (const std::exception& error) {
    Log::Error(error.what());
}

// The destructor of a future from std::async waits for its thread. The futures are therefore kept
// in a list, as dropping one here would block the caller until the job is done.
void StartFileJob(FileJob job, FileChangeInfo info) {
    static std::mutex mutex;
    static struct Running {
        ~Running() { // the program's end waits for them, and for those that they start
            // Take empties the list under the lock, but the waiting in clear happens outside it. A
            // job whose finish starts another needs the lock, and would otherwise hang together
            // with this loop.
            for (auto some = Take(); !some.empty(); some = Take()) some.clear();
        }
        std::vector<std::future<void>> Take() {
            const std::lock_guard lock(mutex);
            return std::exchange(jobs, {});
        }
        std::vector<std::future<void>> jobs;
    } running;
    const std::lock_guard lock(mutex);
    // Finished ones go at the next start, which costs no waiting.
    std::erase_if(running.jobs, IsReady<std::future<void>>);
    running.jobs.push_back(std::async(std::launch::async, RunFileJob, job, std::move(info)));
}

// "a/b//" becomes "a/b", while "/" stays. With a slash at the end, ".upk" would land inside the
// folder and PackFolder would find no last name.
std::string FolderText(std::string folder) {
    while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
    return folder;
}

// "data/" is packed to "data.upk" and that is compressed to outpath. The progress covers the
// packing only.
void PackAndCompress(const std::string& inpath, const std::string& outpath,
                     const ProgressDelegate& progress) {
    const std::string pack = FolderText(inpath) + ".upk";
    UPKFolder::PackFolder(inpath, pack, progress);
    LZMAFile::Compress(pack, outpath);
}

void DecompressAndUnpack(const std::string& inpath, const std::string& outpath,
                         const ProgressDelegate& progress) {
    constexpr std::string_view kEnding = ".lzma";
    // A shorter name would make the subtraction below wrap around.
    if (inpath.size() < kEnding.size()) throw Error(inpath + " is no name of a compressed file");
    const std::string pack = inpath.substr(0, inpath.size() - kEnding.size()) + ".udp";
    LZMAFile::DeCompress(inpath, pack);
    // Runs when unpacking throws, too, so the ".udp" file between the two steps does not stay
    // behind.
    const ScopeGuard tidy([&] { std::remove(pack.c_str()); });
    UPKFolder::UnPackFolder(pack, outpath, progress);
}

} // namespace

void UPKFolder::PackFolder(const std::string& inpath, const std::string& outpath,
                           const ProgressDelegate& progress) {
    Log::Note("遍历文件夹 " + inpath);
    const std::string folder = FolderText(inpath);
    // For "a/b" this is 2, so "a/b/c.txt" is stored as "b/c.txt". Without a slash, npos + 1 wraps
    // to 0 and the whole path stays.
    const size_t base = folder.rfind('/') + 1;
    std::vector<codec::Pack::File> files;
    size_t size = 0;
    Util::FileIO::ForDirectory(folder, [&](const std::filesystem::directory_entry& file) {
        if (file.path().string().ends_with(".meta")) return;
        // The contents of all files are held in memory until Write, so the folder's total size
        // counts.
        files.push_back({file.path().string().substr(base), codec::ReadFile(file.path())});
        size += files.back().bytes.size();
        Log::Note(fmt::format("{} : {} 文件大小: {}", files.size() - 1, files.back().path,
                              files.back().bytes.size()));
    });
    Log::Note(fmt::format("文件数量 : {}", files.size()));
    Log::Note(fmt::format("文件总大小 : {}", size));
    codec::Pack::Write(outpath, files, progress);
    Log::Note("打包完成");
}

void UPKFolder::UnPackFolder(const std::string& inpath, const std::string& outpath,
                             const ProgressDelegate& progress) {
    const codec::Pack pack(inpath);
    Log::Note(fmt::format("filecount={}", pack.Entries().size()));
    for (const auto& [id, start, size, path] : pack.Entries())
        Log::Note(fmt::format("id={} startPos={} size={} pathLength={} path={}", id, start, size, path.size(),
                              path));
    pack.Unpack(outpath, progress);
    Log::Note("解包完成");
}

// The progress parameter goes unused, but with it the function fits FileJob and can be handed to
// StartFileJob.
void LZMAFile::Compress(const std::string& inpath, const std::string& outpath, const ProgressDelegate&) {
    codec::CompressFile(inpath, outpath);
    Log::Note("压缩完毕");
}

void LZMAFile::DeCompress(const std::string& inpath, const std::string& outpath, const ProgressDelegate&) {
    codec::DecompressFile(inpath, outpath);
    Log::Note("解压完毕");
}

void UPKFolder::PackFolderAsync(FileChangeInfo info) { StartFileJob(PackFolder, std::move(info)); }
void UPKFolder::UnPackFolderAsync(FileChangeInfo info) { StartFileJob(UnPackFolder, std::move(info)); }
void LZMAFile::CompressAsync(FileChangeInfo info) { StartFileJob(Compress, std::move(info)); }
void LZMAFile::DeCompressAsync(FileChangeInfo info) { StartFileJob(DeCompress, std::move(info)); }
void CompressTool::Compress(FileChangeInfo info) { StartFileJob(PackAndCompress, std::move(info)); }
void CompressTool::UnCompress(FileChangeInfo info) { StartFileJob(DecompressAndUnpack, std::move(info)); }

// Fits ProgressDelegate, so it can be given as one. 50 of 200 gives 0.25; a total of 0 counts as
// done instead of being divided by.
void CompressTool::ShowProgress(int64_t all, int64_t now) {
    Log::Note(fmt::format("当前进度为: {}", all > 0 ? float(now) / float(all) : 1.0f));
}

} // namespace game
