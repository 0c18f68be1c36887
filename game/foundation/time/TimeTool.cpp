/*
 * Converts between Unix timestamps and local calendar time, and compares and formats both. A
 * DateTime already contains the offset from UTC: GetDate adds it, UnixSeconds takes it out again,
 * and the functions in between calculate without regard to time zones.
 */
#include "game/foundation/time/TimeTool.h"

#include <fmt/format.h>

#include <ctime>

#include "engine/base/Error.h"
#include "game/foundation/network/TimeNet.h"

namespace game::Util {

namespace chrono = std::chrono;

static std::tm CalendarOf(DateTime time) {
    const std::time_t seconds = time.time_since_epoch().count();
    std::tm calendar{};
    // The UTC conversion is right for a local time here, because localtime_r would add the offset
    // a second time.
    gmtime_r(&seconds, &calendar);
    return calendar;
}

std::string TimeTool::FormatTime(int seconds) {
    // Widened before the sign changes, as the lowest int has no positive counterpart. -5 gives
    // "00:-05".
    if (seconds < 0) return fmt::format("00:-{:02}", -int64_t(seconds));
    // 3725 s: 62 minutes leave 2 after the hour, and 5 s remain, so this is "02:05" and the result
    // "01:02:05".
    const std::string rest = fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60);
    return seconds < 3600 ? rest : fmt::format("{:02}:{}", seconds / 3600, rest);
}

DateTime TimeTool::CutTime() { return GetDate(std::time(nullptr)); }
int TimeTool::GetNow() { return int(std::time(nullptr)); }

DateTime TimeTool::GetDate(int64_t timestamp) {
    const std::time_t seconds = timestamp;
    std::tm calendar{};
    if (!localtime_r(&seconds, &calendar)) throw Error("no calendar holds this time");
    return DateTime(chrono::seconds(timestamp + calendar.tm_gmtoff));
}

int64_t TimeTool::UnixSeconds(DateTime time) {
    std::tm calendar = CalendarOf(time);
    calendar.tm_isdst = -1; // as it was on that day
    return std::mktime(&calendar);
}

bool TimeTool::IsSameDay(DateTime d1, DateTime d2) {
    // floor also rounds down before 1970, where a plain division would put the days on both sides
    // of the epoch together.
    return chrono::floor<chrono::days>(d1) == chrono::floor<chrono::days>(d2);
}

bool TimeTool::isNewDay(DateTime d1, DateTime d2) {
    const std::tm a = CalendarOf(d1), b = CalendarOf(d2);
    return b.tm_year < a.tm_year || b.tm_mon < a.tm_mon || b.tm_mday < a.tm_mday;
}

// Counts full 24 hours, not midnights: 23:00 and 01:00 of the next day are 0 days apart, though
// IsSameDay tells them apart.
int TimeTool::GetDayDelta(DateTime d1, DateTime d2) { return int((d1 - d2) / chrono::days(1)); }
int TimeTool::GetDayDelta(int t1, int t2) { return GetDayDelta(GetDate(t1), GetDate(t2)); }
int TimeTool::GetDayHours(DateTime d1, DateTime d2) { return int((d1 - d2) / chrono::hours(1)); }
int64_t TimeTool::GetSecondsDelta(DateTime d1, DateTime d2) { return (d1 - d2).count(); }
int64_t TimeTool::GetCurTtimeSecondsDelta(DateTime d1) { return GetSecondsDelta(CutTime(), d1); }

DateTime TimeTool::IntToDateTime(int _time, bool _min) {
    // The last two digits are minutes, so 1830 is half past six in the evening, while 1875 and
    // 2400 throw.
    if (_time < 0 || _time / 100 > 23 || _time % 100 > 59)
        throw Error(fmt::format("{} is no time of day", _time));
    return chrono::floor<chrono::days>(CutTime()) + chrono::hours(_time / 100) +
           chrono::minutes(_time % 100) + chrono::seconds(_min ? 0 : 59);
}

void TimeTool::NetTime(Callback<void(const NetTimeBag&)> CallBack) {
    TimeNet::ins().NetTime(std::move(CallBack));
}

std::string TimesUtil::GetCurTime() { return Stamp(TimeTool::CutTime()); }

std::string TimesUtil::Stamp(DateTime time) {
    const std::tm t = CalendarOf(time);
    return fmt::format("{}{}{}{}{}{}", t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min,
                       t.tm_sec);
}

} // namespace game::Util
