/*
 * Keeps the state of the current deal day as plain data, which fields() both reads and writes
 * under the same keys.
 */
#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

struct PlayerDailyDeals : JSONSupport {
    BackendTime savedTimeForDailyDeal; // when the current deal day began
    int currentDailyDealsDay = 0;
    int totalSpendsForToday = 0;
    bool offerBought = false; // today's

    // Renaming a key here cuts the member off from data saved under the old one.
    void fields(Fields& f) override
    {
        f("savedTimeForDailyDeal", savedTimeForDailyDeal);
        f("currentDailyDealsDay", currentDailyDealsDay);
        f("totalSpendsForToday", totalSpendsForToday);
        f("offerBought", offerBought);
    }
};

}
