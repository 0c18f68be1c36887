#pragma once

#include <chrono>
#include <string>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game::Util {

// A date and a time as the device's clock shows them. Nothing that happens in the game depends on it.
using DateTime = std::chrono::local_seconds;
struct NetTimeBag;

namespace TimeTool {

// "01:05", from an hour on "01:02:05". QvTools::ConvertTimeToString always has the hours.
std::string FormatTime(int seconds);

DateTime CutTime(); // now
DateTime GetDate(int64_t timestamp);
int64_t UnixSeconds(DateTime time);
inline int GetNow(DateTime time) { return int(UnixSeconds(time)); }
inline int GetNows(DateTime time) { return GetNow(time); }
int GetNow();

bool IsSameDay(DateTime d1, DateTime d2);
bool isNewDay(DateTime d1, DateTime d2); // year, month or day of the second is less, each by itself
inline bool Compare(DateTime time, DateTime t1) { return time > t1; }

// The first less the second, in whole units, towards zero.
int GetDayDelta(DateTime d1, DateTime d2);
int GetDayDelta(int t1, int t2);
int GetDayHours(DateTime d1, DateTime d2);
int64_t GetSecondsDelta(DateTime d1, DateTime d2);
int64_t GetCurTtimeSecondsDelta(DateTime d1); // since then

DateTime IntToDateTime(int _time, bool _min); // today at hhmm; at the minute's first second, or its last
void NetTime(Callback<void(const NetTimeBag&)> CallBack);

} // namespace TimeTool

namespace TimesUtil {

std::string GetCurTime(); // for names of files: year to second, without separators and leading zeros
std::string Stamp(DateTime time);

} // namespace TimesUtil
} // namespace game::Util
