#pragma once

#include <exception>
#include <string>

#include "game/foundation/Names.h"

// Keeps the log's errors and writes all of them, at each new one, into a folder named by the time. Nothing
// starts it: a build for testers calls Initialize once, on the main thread. The rest works on every thread.
namespace game::Util::CollectLogs {

enum class LogType { Error, Assert, Warning, Log, Exception };

// Entries always carry their trace. Screenshots need a CaptureScreenshot.
void Initialize(bool bIsCollcetLog, bool bIsShowStackTrace, bool bIsCaptureScreenshot, bool bIsFile);
// Only errors are kept, and not one that repeats the message before it.
void HandleMessage(const std::string& logString, const std::string& stackTrace, LogType type);
void OnUncaughtExceptionHandler(const std::exception& error, bool isTerminating);
std::string GetAllLogs(); // the newest, up to a megabyte
std::string CollectLogsPata();

} // namespace game::Util::CollectLogs
