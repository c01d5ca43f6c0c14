#pragma once

#include "data/time/backend_time.h"

namespace quarrytide {

enum class DayOfWeek { Sunday = 0, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A moment of the week, in the device's time zone.
struct EventStartTime {
    DayOfWeek dayOfWeek = DayOfWeek::Sunday;
    int hour = 0;
    int minute = 0;
};

// The weekly window in which an event may start, and how long it runs. Additional time replaces that window.
struct EventTimeSettings {
    EventStartTime eventStartTime;
    int64_t duration = 0; // In milliseconds.
    int64_t additionalTime = 0; // In milliseconds.
    bool isAdditionalUsed = false;
    BackendTime additionalTimeStart;

    BackendTime getStartTime(BackendTime now) const; // The start on the latest such weekday, today included.
    BackendTime getEndTime(BackendTime startTime) const;
    bool isTimeForEvent(BackendTime time) const; // The start belongs to the window, and the end doesn't.
};

}
