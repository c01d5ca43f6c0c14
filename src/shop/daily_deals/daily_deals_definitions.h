#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class SingularDailyDeal;

// Chooses the deal of the day from 21 products, by what the player has paid so far and by the day of the cycle.
struct DailyDealsDefinitions {
    static constexpr auto FEATURE_KEY = "DailyDeal";
    static constexpr int MAX_DAYS_COUNT = 7; // The last day of the cycle, which counts from 0.

    // It notices a new day, and saves that. Without a record there is no deal.
    static Own<SingularDailyDeal> getDeal();
};

}
