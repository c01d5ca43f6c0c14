/*
 * Turns millisecond timestamps into calendar fields and text. The text forms go through
 * getLocalTime() and so show the local time zone, while timestampToDateTime() works out its fields
 * in UTC with <chrono> alone. Now() gives the same value as DeviceNow(), but reports an error
 * first once BackendTimeOnly is set.
 */
#include "data/time/time_utils.h"

#include "data/storage/key_value_reader.h"
#include "engine/core/log.h"
#include "engine/core/object.h"

#include <chrono>

#include <fmt/format.h>

namespace quarrytide {

KeyValueReader<int32_t>& TimeUtilsMS::testTimeAdjustment()
{
    static PerRun<GameTestReaderInt> reader{"debug.timeAdjustment"};
    return *reader;
}

int64_t TimeUtilsMS::Now()
{
    if (*BackendTimeOnly) logException("TimeUtilsMS.Now is forbidden use TimeUtilsMS.DeviceNow or BackendTime");
    return DeviceNow();
}

LocalTime TimeUtilsMS::timestampToDateTime(int64_t timestampMilliseconds)
{
    using namespace std::chrono;
    const sys_time<milliseconds> moment{milliseconds(timestampMilliseconds)};
    // Rounds towards the past, so that the time of day is never negative: -1 ms becomes 1969-12-31
    // 23:59:59.999. Rounding towards zero would give 1970-01-01 and a negative rest.
    const sys_days day = floor<std::chrono::days>(moment);
    const year_month_day date(day);
    const hh_mm_ss time(moment - day);
    // The weekday counts from Sunday as 0: timestamp 0, a Thursday, gives 4.
    return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
        static_cast<int>(static_cast<unsigned>(date.day())), static_cast<int>(time.hours().count()),
        static_cast<int>(time.minutes().count()), static_cast<int>(time.seconds().count()),
        static_cast<int>(time.subseconds().count()), static_cast<int>(weekday(day).c_encoding())};
}

std::string TimeUtilsMS::getDateString(const LocalTime& date)
{
    return fmt::format("{:04}-{:02}-{:02}", date.year, date.month, date.day);
}

std::string TimeUtilsMS::getDateString(int64_t timestampMilliseconds)
{
    return getDateString(getLocalTime(timestampMilliseconds));
}

std::string TimeUtilsMS::getDateAndTimeString(int64_t timestampMilliseconds)
{
    const LocalTime local = getLocalTime(timestampMilliseconds);
    return fmt::format("{} {:02}:{:02}:{:02}", getDateString(local), local.hour, local.minute, local.second);
}

}
