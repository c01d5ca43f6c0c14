#pragma once

#include "engine/core/clock.h"
#include "engine/core/per_run.h"

#include <string>

namespace quarrytide {

template <class T>
class KeyValueReader;

// The device's time in milliseconds since 1970. The game's timers run on BackendTime instead.
struct TimeUtilsMS {
    static inline PerRun<bool> BackendTimeOnly; // Once it is set, calling Now() is an error.
    // How far the developer console has moved the device's clock, in milliseconds.
    static inline PerRun<int64_t> debugAdjustTime;

    // The adjustment that the developer console displays. No clock reads it.
    static KeyValueReader<int32_t>& testTimeAdjustment();

    static int64_t DeviceNow() { return Clock::utcMilliseconds() + *debugAdjustTime; }
    static int64_t Now();

    static LocalTime timestampToDateTime(int64_t timestampMilliseconds); // The date and time in UTC.
    static LocalTime getLocalTime(int64_t timestampMilliseconds) { return Clock::toLocal(timestampMilliseconds); }
    static int64_t getTime(const LocalTime& date) { return Clock::toUtc(date); }
    static std::string getDateString(const LocalTime& date); // 2024-05-15
    static std::string getDateString(int64_t timestampMilliseconds); // The date in the local time zone.
    static std::string getDateAndTimeString(int64_t timestampMilliseconds); // local, 2024-05-15 13:00:00

    static constexpr int64_t days(int64_t d) { return d * 86'400'000; }
    static constexpr int64_t hours(int64_t h) { return h * 3'600'000; }
    static constexpr int64_t hoursToMs(int32_t h) { return hours(h); }
    static constexpr int64_t minutes(int64_t m) { return m * 60'000; }
};

// The same in seconds.
struct TimeUtils {
    static int32_t Now() { return static_cast<int32_t>(Clock::utcMilliseconds() / 1000); }
    static int32_t getTime(const LocalTime& date) { return static_cast<int32_t>(Clock::toUtc(date) / 1000); }
};

}
