#pragma once

#include "engine/core/clock.h"
#include "engine/core/per_run.h"

#include <compare>
#include <cstdint>
#include <string_view>

namespace quarrytide {

class JSONObject;
class JSONType;
template <class T>
struct JsonForm;

enum class TimeMode : int32_t { BackendTime = 0, DeviceTime = 1 };

// How the device's clock and the backend's stand to each other. The backend time manager alone changes it.
struct BackendClock {
    int64_t backendTimeToDeviceTime = 0; // milliseconds by which the device's clock is ahead
    bool isTimeValid = false; // whether that may be trusted

    static PerRun<BackendClock> current;
};

// A moment, together with the clock on which it was read. Comparison, arithmetic and storage count on the backend's
// clock, so the device's setting never matters. A time of the device's clock moves when the offset is learnt anew; a
// time of the backend's clock stays. A timestamp of 0 is no time, on either clock. A time of the backend's clock may be
// used on any thread.
struct BackendTime {
    int64_t timestamp = 0; // milliseconds since 1970
    TimeMode mode = TimeMode::BackendTime;

    constexpr BackendTime() = default;
    constexpr BackendTime(TimeMode mode, int64_t timestamp)
        : timestamp(timestamp)
        , mode(mode)
    {
    }

    static const BackendTime Unknown;
    static BackendTime Now(); // on the device's clock; known before the backend has ever answered
    static BackendTime BackendNow();
    static constexpr BackendTime createFromBackendTime(int64_t timestamp) { return {TimeMode::BackendTime, timestamp}; }
    static BackendTime createFromDeviceTime(const LocalTime& date);
    static BackendTime deviceNextDayTime(); // the device's next midnight
    static bool isTimeValid() { return BackendClock::current->isTimeValid; }
    static bool isSameDeviceDay(BackendTime a, BackendTime b); // false when either is no time

    constexpr bool isTimeSet() const { return timestamp > 0; }
    int64_t asBackendTime() const
    {
        return timestamp == 0 || mode == TimeMode::BackendTime ? timestamp : timestamp - offset();
    }
    int64_t asDeviceTime() const
    {
        return timestamp == 0 || mode == TimeMode::DeviceTime ? timestamp : timestamp + offset();
    }
    LocalTime toDeviceDate() const { return Clock::toLocal(asDeviceTime()); }
    int64_t timeSince(BackendTime other) const { return asBackendTime() - other.asBackendTime(); }

    // Never before 0.
    friend BackendTime operator+(BackendTime time, int64_t milliseconds);
    friend BackendTime operator-(BackendTime time, int64_t milliseconds) { return time + -milliseconds; }
    friend bool operator==(BackendTime a, BackendTime b) { return a.asBackendTime() == b.asBackendTime(); }
    friend std::strong_ordering operator<=>(BackendTime a, BackendTime b)
    {
        return a.asBackendTime() <=> b.asBackendTime();
    }

private:
    static int64_t offset(); // logs an error while it can't be trusted
};
inline constexpr BackendTime BackendTime::Unknown;

// Stored as one number: milliseconds on the backend's clock.
template <>
struct JsonForm<BackendTime> {
    static JSONType write(BackendTime time);
    static void read(const JSONType* json, BackendTime& time);
    static bool isSet(BackendTime time) { return time.isTimeSet(); }
};

struct BackendTimeExtensions {
    static BackendTime getTime(const JSONObject& json, std::string_view key);
    static void set(const JSONObject& json, std::string_view key, BackendTime time);

    // The calendar of the device.
    static BackendTime pastDayOfWeekTime(BackendTime time, int weekday); // at the same time of day; 0 is Sunday
    static BackendTime getDayStartTime(BackendTime time); // ten milliseconds after midnight
    static BackendTime getDayTime(BackendTime time, int hour, int minute);
    static bool inRange(BackendTime time, BackendTime minimum, BackendTime maximum); // both ends are outside
    static int getDaysSince(BackendTime first, BackendTime second);
};

}
