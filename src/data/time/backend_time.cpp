/*
 * Converts moments between the device's clock and the backend's through one shared offset, and
 * does calendar work in the device's local time. Calendar functions go from a time to a LocalTime,
 * change its fields and return through createFromDeviceTime, so their results follow the offset
 * when it changes.
 */
#include "data/time/backend_time.h"

#include "data/json/json_support.h"
#include "data/time/time_utils.h"
#include "engine/core/log.h"

#include <algorithm>

namespace quarrytide {

PerRun<BackendClock> BackendClock::current;

int64_t BackendTime::offset()
{
    // The offset is returned even then; until it is first set it is 0, and both clocks count as
    // equal. With the device 5000 ahead, device time 12000 is backend time 7000.
    if (!isTimeValid()) logError("[BackendTime] Reading time when it is invalid");
    return BackendClock::current->backendTimeToDeviceTime;
}

BackendTime BackendTime::Now()
{
    return {TimeMode::DeviceTime, TimeUtilsMS::DeviceNow()};
}

BackendTime BackendTime::BackendNow()
{
    // Converting at once fixes the moment on the backend's clock, so a later change of the offset
    // doesn't move it.
    return createFromBackendTime(Now().asBackendTime());
}

BackendTime BackendTime::createFromDeviceTime(const LocalTime& date)
{
    return {TimeMode::DeviceTime, Clock::toUtc(date)};
}

BackendTime BackendTime::deviceNextDayTime()
{
    const LocalTime today = Now().toDeviceDate();
    // On 31 January this passes day 32, which Clock::toUtc has to carry over into 1 February.
    return createFromDeviceTime({.year = today.year, .month = today.month, .day = today.day + 1});
}

bool BackendTime::isSameDeviceDay(BackendTime a, BackendTime b)
{
    if (!a.isTimeSet() || !b.isTimeSet()) return false;
    const LocalTime first = a.toDeviceDate(), second = b.toDeviceDate();
    return first.year == second.year && first.month == second.month && first.day == second.day;
}

BackendTime operator+(BackendTime time, int64_t milliseconds)
{
    // The sum is a time of the backend's clock, even when a device time came in. 500 - 800 gives
    // 0, an unset time.
    return BackendTime::createFromBackendTime(std::max<int64_t>(0, time.asBackendTime() + milliseconds));
}

JSONType JsonForm<BackendTime>::write(BackendTime time)
{
    return time.asBackendTime();
}

void JsonForm<BackendTime>::read(const JSONType* json, BackendTime& time)
{
    time = BackendTime::createFromBackendTime(json ? json->getLong() : 0);
}

BackendTime BackendTimeExtensions::getTime(const JSONObject& json, std::string_view key)
{
    return BackendTime::createFromBackendTime(json.getLong(key));
}

void BackendTimeExtensions::set(const JSONObject& json, std::string_view key, BackendTime time)
{
    json.root().set(key, JSONType(time.asBackendTime()));
}

BackendTime BackendTimeExtensions::pastDayOfWeekTime(BackendTime time, int weekday)
{
    LocalTime date = time.toDeviceDate();
    // Adding 7 keeps the remainder from 0 to 6. From a Sunday (0) back to Monday (1) it is 6 days;
    // on the wanted weekday itself it is 0. The day may drop below 1, which toUtc has to carry
    // into the month before.
    date.day -= (date.weekday - weekday + 7) % 7;
    return BackendTime::createFromDeviceTime(date);
}

BackendTime BackendTimeExtensions::getDayStartTime(BackendTime time)
{
    LocalTime date = time.toDeviceDate();
    date.hour = date.minute = date.second = 0;
    date.millisecond = 10;
    return BackendTime::createFromDeviceTime(date);
}

BackendTime BackendTimeExtensions::getDayTime(BackendTime time, int hour, int minute)
{
    LocalTime date = time.toDeviceDate();
    date.hour = hour;
    date.minute = minute;
    date.second = date.millisecond = 0;
    return BackendTime::createFromDeviceTime(date);
}

bool BackendTimeExtensions::inRange(BackendTime time, BackendTime minimum, BackendTime maximum)
{
    return minimum < time && time < maximum;
}

int BackendTimeExtensions::getDaysSince(BackendTime first, BackendTime second)
{
    // Counts full spans of 24 hours, not calendar days, and rounds towards zero: 47 hours give 1.
    // The result is negative when first is the earlier time.
    return static_cast<int>(first.timeSince(second) / 86'400'000);
}

}
