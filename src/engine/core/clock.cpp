/*
 * Keeps the time for the game. The frame clocks change together in advance(), so within a frame
 * all callers read the same values. The machine clocks are read at each call, through the
 * functions given to use() where there are any. Calendar conversions follow the time zone of the
 * whole process.
 */
#include "engine/core/clock.h"

#include "engine/core/per_run.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <ctime>

namespace quarrytide {

namespace {
constexpr double longestFrame = 0.1;

struct FrameClocks {
    int frame = 0;
    float frameSeconds = 0;
    double gameSeconds = 0;
    double realSeconds = 0;
    // realSeconds counts from the moment this is made.
    int64_t startedAt = Clock::monotonicNanoseconds();
};
PerRun<FrameClocks> clocks;
Clock::Source source;
}

int Clock::frame()
{
    return clocks->frame;
}
float Clock::frameSeconds()
{
    return clocks->frameSeconds;
}
double Clock::gameSeconds()
{
    return clocks->gameSeconds;
}
double Clock::realSeconds()
{
    return clocks->realSeconds;
}

void Clock::advance(double seconds)
{
    ++clocks->frame;
    clocks->frameSeconds = static_cast<float>(std::clamp(seconds, 0.0, longestFrame));
    clocks->gameSeconds += clocks->frameSeconds;
    // Not capped: a stall of 0.5 s adds 0.1 to gameSeconds but 0.5 here.
    clocks->realSeconds = static_cast<double>(monotonicNanoseconds() - clocks->startedAt) / 1e9;
}

int64_t Clock::utcMilliseconds()
{
    using namespace std::chrono;
    if (source.utcMilliseconds) return source.utcMilliseconds();
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int64_t Clock::monotonicNanoseconds()
{
    using namespace std::chrono;
    if (source.monotonicNanoseconds) return source.monotonicNanoseconds();
    return duration_cast<nanoseconds>(steady_clock::now().time_since_epoch()).count();
}

int32_t Clock::sinceDeviceStart()
{
    return static_cast<int32_t>(monotonicNanoseconds() / 1'000'000);
}

LocalTime Clock::toLocal(int64_t utc)
{
    // Stays within 0 to 999 before 1970 too: -1 gives 999, and the second below becomes -1.
    const int64_t milliseconds = ((utc % 1000) + 1000) % 1000;
    const auto seconds = static_cast<time_t>((utc - milliseconds) / 1000);
    tm parts{};
    localtime_r(&seconds, &parts);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec,
        static_cast<int>(milliseconds), parts.tm_wday};
}

int64_t Clock::toUtc(const LocalTime& local)
{
    tm parts{};
    parts.tm_year = local.year - 1900;
    parts.tm_mon = local.month - 1;
    parts.tm_mday = local.day;
    parts.tm_hour = local.hour;
    parts.tm_min = local.minute;
    parts.tm_sec = local.second;
    // Lets mktime find out whether daylight saving time applies.
    parts.tm_isdst = -1;
    return static_cast<int64_t>(mktime(&parts)) * 1000 + local.millisecond;
}

void Clock::use(Source newSource)
{
    source = std::move(newSource);
}

void Clock::useTimeZone(const char* name)
{
    if (name)
        setenv("TZ", name, 1);
    else
        unsetenv("TZ");
    // localtime_r need not notice a changed TZ by itself.
    tzset();
}

}
