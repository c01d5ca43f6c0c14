/*
 * Turns durations in milliseconds or seconds into text for display. format() picks a style: the
 * unit styles split the time with Parts and append translated unit letters, while the digit style
 * passes through secondsToTime() and formatDigit(). Integer division drops remainders, so 1999 ms
 * reads as one second; millisecondsToHours() is the exception and keeps the fraction.
 */
#include "shell/tools/time_format.h"

#include "data/translations/translation.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

namespace {
constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;

// Each unit is wrapped at the size of the next larger one, except days, which grow without limit.
// 90061000 ms gives d = 1, h = 1, m = 1, s = 1.
struct Parts {
    int64_t d, h, m, s;
    explicit Parts(int64_t duration)
        : d(duration / day)
        , h(duration / hour % 24)
        , m(duration / minute % 60)
        , s(duration / second % 60)
    {
    }
};

std::string inDays(int64_t count)
{
    return std::to_string(count) + Translation::_("d");
}
std::string inHours(int64_t count)
{
    return std::to_string(count) + Translation::_("h");
}
std::string inMinutes(int64_t count)
{
    return std::to_string(count) + Translation::_("m");
}
std::string inSeconds(int64_t count)
{
    return std::to_string(count) + Translation::_("s");
}
}

std::string TimeFormatMS::format(int64_t miliseconds, TimeFormatType timeFormat)
{
    switch (timeFormat) {
    case TimeFormatType::FullDigits:
        return millisecondsToTime(miliseconds, false);
    case TimeFormatType::SingleComponent:
        return formatTimeSingleComponent(miliseconds);
    case TimeFormatType::SingleComponentSecondsOnly:
        return formatTimeSingleComponentSecondsOnly(miliseconds);
    case TimeFormatType::ShortTwoComponents:
        break;
    }
    // ShortTwoComponents and values outside the enum both end up here.
    return formatTime(miliseconds);
}

std::string TimeFormatMS::formatTime(int64_t totalMilliseconds)
{
    // A negative duration is shown as zero seconds.
    const Parts time(std::max<int64_t>(totalMilliseconds, 0));
    // The second unit is the one directly below the first, and is left out when zero: one day and
    // five minutes reads as one day, without the minutes.
    if (time.d > 0) return time.h == 0 ? inDays(time.d) : inDays(time.d) + " " + inHours(time.h);
    if (time.h > 0) return time.m == 0 ? inHours(time.h) : inHours(time.h) + " " + inMinutes(time.m);
    if (time.m > 0) return time.s == 0 ? inMinutes(time.m) : inMinutes(time.m) + " " + inSeconds(time.s);
    return inSeconds(time.s);
}

std::string TimeFormatMS::formatTimeSingleComponent(int64_t totalMilliseconds)
{
    const Parts time(std::max<int64_t>(totalMilliseconds, 0));
    if (time.d > 0) return inDays(time.d);
    if (time.h > 0) return inHours(time.h);
    if (time.m > 0) return inMinutes(time.m);
    return inSeconds(time.s);
}

std::string TimeFormatMS::formatTimeSingleComponentSecondsOnly(int64_t totalMilliseconds)
{
    // Negative input isn't raised to zero here: -1500 gives -1.
    return std::to_string(totalMilliseconds / second);
}

std::string TimeFormatMS::millisecondsToTime(int64_t total_milliseconds, bool show_hours)
{
    return secondsToTime(total_milliseconds / second, show_hours);
}

std::string TimeFormatMS::secondsToTime(int64_t total_seconds, bool show_hours)
{
    const std::string rest = formatDigit(total_seconds / 60 % 60) + ":" + formatDigit(total_seconds % 60);
    // Hours appear from 3600 seconds on even if show_hours is false, because the minutes wrap at
    // 60. They don't turn into days: 90000 seconds gives 25:00:00.
    return total_seconds >= 3600 || show_hours ? formatDigit(total_seconds / 3600) + ":" + rest : rest;
}

std::string TimeFormatMS::formatDigit(int64_t value)
{
    return (value <= 9 ? "0" : "") + std::to_string(value);
}

std::string TimeFormatMS::millisecondsToHours(int64_t milliseconds)
{
    return fmt::format("{}", static_cast<double>(milliseconds) / static_cast<double>(hour)) + Translation::_("h");
}

}
