#pragma once

#include <cstdint>
#include <string>

namespace quarrytide {

enum class TimeFormatType { ShortTwoComponents, FullDigits, SingleComponent, SingleComponentSecondsOnly };

// Durations as the player reads them, from milliseconds. Units are translated.
struct TimeFormatMS {
    static std::string format(int64_t miliseconds, TimeFormatType timeFormat = TimeFormatType::ShortTwoComponents);
    static std::string formatTime(int64_t totalMilliseconds); // 1d 5h, 1h, 2m 30s
    static std::string formatTimeSingleComponent(int64_t totalMilliseconds); // 1d
    static std::string formatTimeSingleComponentSecondsOnly(int64_t totalMilliseconds); // 90
    static std::string millisecondsToTime(int64_t total_milliseconds, bool show_hours);
    static std::string secondsToTime(int64_t total_seconds, bool show_hours); // 05:09, 01:02:03
    static std::string formatDigit(int64_t value); // 09
    static std::string millisecondsToHours(int64_t milliseconds); // 1.5h
};

// The same digits from whole seconds.
struct TimeFormat {
    static std::string secondsToTime(int total_seconds, bool show_hours)
    {
        return TimeFormatMS::secondsToTime(total_seconds, show_hours);
    }
    static std::string formatDigit(int value) { return TimeFormatMS::formatDigit(value); }
};

}
