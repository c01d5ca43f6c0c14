#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

// What the player has got for videos, in one day or one session.
struct MergeMonetizationStatus : JSONSupport {
    int rvSpeedUps = 0;
    int rvUnlockedBubbles = 0;
    int mergesOnLastRvBubble = 0;
    BackendTime lastUpdate;

    void fields(Fields& f) override
    {
        f("rvSpeedUps", rvSpeedUps);
        f("rvUnlockedBubbles", rvUnlockedBubbles);
        f("mergesOnLastRvBubble", mergesOnLastRvBubble);
        f("lastUpdate", lastUpdate);
    }
};

}
