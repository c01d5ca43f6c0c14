#pragma once

#include <cstdint>
#include <functional>

namespace quarrytide {

struct LocalTime {
    int year = 1970, month = 1, day = 1; // month and day count from 1
    int hour = 0, minute = 0, second = 0, millisecond = 0;
    int weekday = 4; // 0 is Sunday
};

// The only clocks of the game. The frame loop moves the frame clocks on; everything else is read from the machine, or
// from what a test has set.
class Clock {
public:
    static int frame(); // number of the current frame
    static float frameSeconds(); // The time since the last frame. It is capped at 0.1 s, so a stall doesn't show.
    static double gameSeconds(); // the sum of all frame times
    static double realSeconds(); // real time since the start, read once a frame

    static int64_t utcMilliseconds();
    static int64_t monotonicNanoseconds(); // A steady clock for measuring durations.
    static int32_t sinceDeviceStart(); // The device's uptime in milliseconds.
    static LocalTime toLocal(int64_t utcMilliseconds);
    static int64_t toUtc(const LocalTime& local); // fields out of range carry over, as in "day 32"

    static void advance(double seconds); // called by the frame loop alone

    // For tests: a machine clock of their own, and a time zone as the TZ variable names it.
    struct Source {
        std::function<int64_t()> utcMilliseconds;
        std::function<int64_t()> monotonicNanoseconds;
    };
    static void use(Source source);
    static void useTimeZone(const char* name);
};

}
