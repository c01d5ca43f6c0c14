/*
 * Holds the player's place in the day's videos and the time of the last reset, as one JSON record.
 */
#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct DailyVideoStatus : JSONSupport {
    int currentVideoIndex = 0; // of the next one
    BackendTime lastVideoResetTime;

    void fields(Fields& f) override
    {
        f("currentVideoIndex", currentVideoIndex);
        f("lastVideoResetTime", lastVideoResetTime);
    }
};

}
