/*
 * Works out an event's window from the settings: either the additional time, whatever the moment
 * asked about, or the weekly start plus the duration.
 */
#include "events/tournament/event_time_settings.h"

namespace quarrytide {

BackendTime EventTimeSettings::getStartTime(BackendTime now) const
{
    if (isAdditionalUsed) return additionalTimeStart;
    const BackendTime day = BackendTimeExtensions::pastDayOfWeekTime(now, static_cast<int>(eventStartTime.dayOfWeek));
    return BackendTimeExtensions::getDayTime(day, eventStartTime.hour, eventStartTime.minute);
}

BackendTime EventTimeSettings::getEndTime(BackendTime startTime) const
{
    return isAdditionalUsed ? additionalTimeStart + additionalTime : startTime + duration;
}

bool EventTimeSettings::isTimeForEvent(BackendTime time) const
{
    if (!BackendTime::isTimeValid() || !time.isTimeSet()) return false;
    const BackendTime start = getStartTime(time);
    // With a start on Friday at 18:00, asking on Friday at 10:00 gives today's 18:00, which is
    // still ahead, so the answer is false.
    return start <= time && time < getEndTime(start);
}

}
