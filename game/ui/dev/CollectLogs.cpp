/*
 * Gathers errors and uncaught exceptions as text in a queue of limited size, and can write the
 * whole queue to a file at each new entry. Initialize sets the switches and brings up Listening,
 * which hooks the log and the terminate handler. HearLog and HearTermination pass what they hear
 * to HandleMessage and OnUncaughtExceptionHandler, and both end in Build. Build only notes the
 * wish for a picture; the TakePictures routine fulfils it on a later frame.
 */
#include "game/ui/dev/CollectLogs.h"

#include <fmt/format.h>

#include <deque>
#include <mutex>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/base/ScopeGuard.h"
#include "engine/base/System.h"
#include "engine/run/Routine.h"
#include "engine/run/Run.h"
#include "game/foundation/files/FileIO.h"
#include "game/foundation/files/PathConfig.h"
#include "game/foundation/time/TimeTool.h"
#include "game/ui/screenshots/CaptureScreenshot.h"

namespace game::Util::CollectLogs {

namespace {

constexpr size_t kMostCollected = 1 << 20; // bytes

struct Collection {
    bool isOn = false, takesPictures = false, writesFiles = false;
    bool wantsPicture = false;
    std::string folder;
    // The message heard last, of whichever type, and not the entry kept last.
    std::tuple<std::string, std::string, LogType> last;
    std::deque<std::string> entries;
    size_t size = 0;
};

std::recursive_mutex collecting;         // a thread may terminate while it holds this
thread_local bool isComplaining = false; // a failure to write is logged, and comes back in
// Read and changed only while collecting is held.
Collection collection;
std::terminate_handler earlierTerminate = nullptr;

std::string JoinedEntries() {
    std::string all;
    for (const std::string& entry : collection.entries) all += entry;
    return all;
}

// The caller hands over a lock it already holds, so that Build can release it before it logs a
// failure.
void Build(std::unique_lock<std::recursive_mutex> lock, std::string entry, const std::string& tineName) {
    collection.size += entry.size();
    collection.entries.push_back(std::move(entry));
    // Drops the oldest entries but never the newest, so a single huge one may exceed the limit.
    // With 600 KB held and 500 KB added, 1100 KB is over 1024 KB: the 600 KB entry goes and 500 KB
    // stay.
    for (; collection.size > kMostCollected && collection.entries.size() > 1; collection.entries.pop_front())
        collection.size -= collection.entries.front().size();
    collection.wantsPicture = collection.takesPictures;
    try {
        if (collection.writesFiles)
            FileIO::Save(collection.folder + "/" + tineName + "/", tineName + ".txt", JoinedEntries());
    } catch (const std::exception& error) {
        lock.unlock(); // another thread may hold the log while it waits for the collection
        isComplaining = true;
        const ScopeGuard done([] { isComplaining = false; });
        Log::Warning(std::string("the collected log was not written: ") + error.what());
    }
}

void HearLog(const LogEntry& entry) {
    const LogType type = entry.kind == LogKind::Error     ? LogType::Error
                         : entry.kind == LogKind::Warning ? LogType::Warning
                                                          : LogType::Log;
    HandleMessage(entry.text, entry.trace, type);
}

// Rethrowing the current exception is the way to reach its type and text. Termination without an
// exception records nothing. A terminate handler must not return, hence the abort where no earlier
// handler exists.
void HearTermination() {
    try {
        if (std::current_exception()) throw;
    } catch (const std::exception& error) {
        OnUncaughtExceptionHandler(error, true);
    } catch (...) { // it has no text to keep
    }
    earlierTerminate ? earlierTerminate() : std::abort();
}

bool TakePictureWish() {
    const std::lock_guard lock(collecting);
    // Reading the wish also clears it, so several errors between two frames share one picture.
    return std::exchange(collection.wantsPicture, false);
}

// Errors come from any thread, pictures only from the main one.
Routine TakePictures() {
    while (true) {
        co_await NextFrame();
        if (!TakePictureWish()) continue;
        if (CaptureScreenshot::ins)
            CaptureScreenshot::ins->CaptureScreenshots("");
        else
            Log::Once(LogKind::Warning, "the collected log has no pictures without a CaptureScreenshot");
    }
}

// From the first Initialize to the run's end.
struct Listening {
    Listening() {
        earlierTerminate = std::set_terminate(HearTermination);
        StartFreeRoutine(TakePictures());
    }
    // The reset also turns isOn off, so messages handed to HandleMessage afterwards are ignored
    // until the next Initialize.
    ~Listening() {
        Log::Unsubscribe(subscription);
        std::set_terminate(earlierTerminate);
        const std::lock_guard lock(collecting);
        collection = {};
    }
    uint64_t subscription = Log::Subscribe(HearLog);
};

} // namespace

// A later call changes the switches and the folder but keeps the entries. As last is cleared, an
// error equal to the one before the call is kept again.
void Initialize(bool bIsCollcetLog, bool, bool bIsCaptureScreenshot, bool bIsFile) {
    const std::string folder = CollectLogsPata();
    FileIO::CreateSavePath(folder);
    OfRun<Listening>();
    const std::lock_guard lock(collecting);
    collection.isOn = bIsCollcetLog;
    collection.takesPictures = bIsCaptureScreenshot;
    collection.writesFiles = bIsFile;
    collection.folder = folder;
    collection.last = {};
}

void HandleMessage(const std::string& logString, const std::string& stackTrace, LogType type) {
    std::unique_lock lock(collecting);
    if (!collection.isOn || isComplaining || (logString.empty() && stackTrace.empty())) return;
    const std::tuple message(logString, stackTrace, type);
    // The exchange comes first in the condition so that messages of other types count as well:
    // error A, warning B, error A keeps A twice, while A directly after A is dropped.
    if (std::exchange(collection.last, message) == message || type != LogType::Error) return;
    const std::string time = TimesUtil::GetCurTime();
    // The lock moves along, so no other thread can get in between the check for a repeat and the
    // new entry.
    Build(std::move(lock), fmt::format(" Error: {}\nstack trace: {}{}\n", logString, stackTrace, time), time);
}

// Unlike HandleMessage, this asks neither isOn nor last: each call adds an entry. A file still
// needs writesFiles.
void OnUncaughtExceptionHandler(const std::exception& error, bool isTerminating) {
    Build(std::unique_lock(collecting),
          fmt::format(" Uncaught exception\n Caught :{}\n Runtime terminating: {} \n {}\n", error.what(),
                      isTerminating ? "True" : "False", FullName(typeid(error))),
          TimesUtil::GetCurTime());
}

std::string GetAllLogs() {
    const std::lock_guard lock(collecting);
    return JoinedEntries();
}

std::string CollectLogsPata() { return PathConfig::Logs(); }

} // namespace game::Util::CollectLogs
