/*
 * Holds a stretch of VIP time as a start and a length, from which the end is worked out at each
 * call.
 */
#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// The VIP time that the player got for a video.
struct VipInfo : JSONSupport {
    BackendTime startTime;
    int64_t duration = 0; // milliseconds
    bool rvWatched = false;

    // A duration of 3600000 ends one hour after the start; the default 0 ends at once.
    BackendTime endTime() const { return startTime + duration; }
    friend bool operator==(const VipInfo& a, const VipInfo& b)
    {
        // rvWatched is left out, so records that differ only in it count as equal.
        return a.startTime == b.startTime && a.duration == b.duration;
    }
    void fields(Fields& f) override
    {
        f("startTime", startTime);
        f("duration", duration);
        f("rvWatched", rvWatched);
    }
};

}
