/*
 * Checks clock texts, stamps and day counts, and the conversion between local time and Unix
 * seconds.
 */
#include "game/foundation/time/TimeTool.h"

#include <doctest/doctest.h>

namespace game::Util {

TEST_CASE("times are written, compared and counted as the device's calendar has them") {
    using namespace std::chrono;
    for (const auto& [time, text] :
         {std::pair{5, "00:05"}, {65, "01:05"}, {3725, "01:02:05"}, {90000, "25:00:00"}, {-5, "00:-05"}})
        CHECK(TimeTool::FormatTime(time) == text);
    const DateTime may = local_days(2024y / 5 / 8) + 9h + 3min + 7s;
    // Year, month, day, hour, minute and second follow each other without leading zeros.
    CHECK(TimesUtil::Stamp(may) == "202458937");
    // 47 hours hold one full day; an earlier first time makes it negative.
    CHECK(TimeTool::GetDayDelta(may, may + 47h) == -1);
    CHECK(TimeTool::isNewDay(may, local_days(2025y / 1 / 10)));
    CHECK(!TimeTool::isNewDay(may, may + 24h));

    // In May this zone is two hours ahead of UTC.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    CHECK(TimeTool::GetNow(may) == 1715151787); // 07:03:07 UTC
    CHECK(TimeTool::GetDate(1715151787) == may);
    unsetenv("TZ");
    tzset();
}

} // namespace game::Util
