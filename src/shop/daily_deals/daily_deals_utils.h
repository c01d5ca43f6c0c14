#pragma once

#include "engine/core/object.h"

namespace quarrytide {

struct PlayerDailyDeals;

// How much a player has paid so far. It chooses the list of deals.
enum class PlayerCategory { LowRate, BelowAverageRate, AverageRate, AboveAverageRate, HighRate, HighestRate };

// The player's state of the daily deal: which day of the cycle it is, and whether today's deal is bought.
struct DailyDealsUtils {
    static bool isBought();
    static int getCurrentDay(); // From 0 to 7, or -1 without a record.
    static PlayerCategory getCategory();

    // On a new day of the device the cycle goes one step on, however many days have passed.
    static void checkDailyDealsStatus();
    static void setBought();
    static void saveNewStatus(const Own<PlayerDailyDeals>& record);

    // For the developers' console. The offset is added to the dollars that the player has paid.
    static void setNextDayGameTest();
    static int gameTestCategoryOffset();
    static void increaseOffsetGameTest(int offset);
    static void resetOffsetGameTest();
};

}
