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
    int64_t backendTimeToDeviceTime = 0; // How far the device's clock is ahead of the backend's, in milliseconds.
    bool isTimeValid = false; // True when that offset can be trusted.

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
    static BackendTime Now(); // The device's time. It is available before the backend has answered.
    static BackendTime BackendNow();
    static constexpr BackendTime createFromBackendTime(int64_t timestamp) { return {TimeMode::BackendTime, timestamp}; }
    static BackendTime createFromDeviceTime(const LocalTime& date);
    static BackendTime deviceNextDayTime(); // the device's next midnight
    static bool isTimeValid() { return BackendClock::current->isTimeValid; }
    static bool isSameDeviceDay(BackendTime a, BackendTime b); // False when either time is unset.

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

    // A result below 0 becomes 0.
    friend BackendTime operator+(BackendTime time, int64_t milliseconds);
    friend BackendTime operator-(BackendTime time, int64_t milliseconds) { return time + -milliseconds; }
    friend bool operator==(BackendTime a, BackendTime b) { return a.asBackendTime() == b.asBackendTime(); }
    friend std::strong_ordering operator<=>(BackendTime a, BackendTime b)
    {
        return a.asBackendTime() <=> b.asBackendTime();
    }

private:
    static int64_t offset(); // The offset between the two clocks. It logs an error while the offset can't be trusted.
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
    static BackendTime pastDayOfWeekTime(BackendTime time, int weekday); // Keeps the time of day. Weekday 0 is Sunday.
    static BackendTime getDayStartTime(BackendTime time); // ten milliseconds after midnight
    static BackendTime getDayTime(BackendTime time, int hour, int minute);
    static bool inRange(BackendTime time, BackendTime minimum, BackendTime maximum); // Both ends are excluded.
    static int getDaysSince(BackendTime first, BackendTime second);
};

}
