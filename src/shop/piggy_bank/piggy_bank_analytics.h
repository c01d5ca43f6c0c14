/*
 * Lists the piggy bank events that can be logged, with the one function that logs them.
 */
#pragma once

namespace quarrytide {

enum class PiggyBankAnalyticsEvents {
    EventStart = 0,
    BuyOutMinGoal = 1,
    BuyOutMaxGoal = 2,
    BuyOutPressed = 3,
    BuyOutSuccess = 4,
    BuyOutFailed = 5,
};

struct PiggyBankAnalytics {
    static void logPiggyBankEvent(PiggyBankAnalyticsEvents piggyBankEvent);
};

}
