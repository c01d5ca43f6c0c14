/*
 * Holds the counters of a single level, with one small logging method for each kind of event.
 * Those methods pass their counter by reference to add, which switches the level if needed and
 * then counts. Even a report for another level starts the counters anew, so report a level before
 * naming the next.
 */
#pragma once

#include "data/json/json_support.h"
#include "services/analytics/statistics_parameters.h"

namespace quarrytide {

// What the player did in one level. Whoever names another level begins anew.
struct AccumulatedAnalyticsInfo : JSONSupport {
    // These names serve both as storage keys and as keys of the level state, so changing one
    // affects both.
    static constexpr auto FIELD_LEVEL_BOOSTERS = "levelBoosters";
    static constexpr auto FIELD_STARTING_BOOSTERS = "startingBoosters";
    static constexpr auto FIELD_VIDEO_MOVES = "videoMoves2";

    // Stands for no level yet: the first call with a level of 0 or more differs from it and takes
    // that level over.
    int levelId = -1;
    int loses = 0;
    int levelBoosters = 0, startingBoosters = 0;
    int videoMoves = 0;
    int coins = 0; // spent
    int transactions = 0;

    AccumulatedAnalyticsInfo() = default;
    explicit AccumulatedAnalyticsInfo(int newLevelId) { setLevelId(newLevelId); }
    void setLevelId(int level);
    void clear(); // the level stays

    void logLevelLose(int level) { add(level, loses, 1); }
    void logLevelBoosterUsage(int level) { add(level, levelBoosters, 1); }
    void logStartingBoosterUsage(int level, int quantity) { add(level, startingBoosters, quantity); }
    void logMovesForVideoUsage(int level) { add(level, videoMoves, 1); }
    void logCoinsUsage(int level, int usedCoins) { add(level, coins, usedCoins); }
    void logMoneyTransaction(int level) { add(level, transactions, 1); }
    // Only looks and never switches the level: with 2 loses in level 7, asking for level 8 gives 0
    // and the 2 remain.
    int getLoses(int level) const { return level == levelId ? loses : 0; }

    void appendLevelStatistics(int level, StatisticsParameters& parameters); // services sum up the coins
    void appendLevelState(int level, JSONObject& object);
    void fields(Fields& f) override;

private:
    void add(int level, int& counter, int amount);
};

}
