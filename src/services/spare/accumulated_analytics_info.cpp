/*
 * Counts what happens in one level and writes the counts into reports and storage. Adding and
 * reporting both go through setLevelId first, so a call that names another level empties the
 * counters before it does its own work. The level is stored with the counts, which lets counting
 * go on after a load.
 */
#include "services/spare/accumulated_analytics_info.h"

#include "economy/records/amounts.h"

namespace quarrytide {

void AccumulatedAnalyticsInfo::setLevelId(int level)
{
    // Without this return each call would wipe the counts of the level being played.
    if (levelId == level) return;
    levelId = level;
    clear();
}

void AccumulatedAnalyticsInfo::clear()
{
    loses = levelBoosters = startingBoosters = videoMoves = coins = transactions = 0;
}

void AccumulatedAnalyticsInfo::add(int level, int& counter, int amount)
{
    // Must come before the addition, because counter refers to a member that the change of level
    // sets to 0. With 2 loses in level 7, a lose in level 8 leaves loses at 1.
    setLevelId(level);
    counter = addAmount(counter, amount);
}

void AccumulatedAnalyticsInfo::appendLevelStatistics(int level, StatisticsParameters& parameters)
{
    setLevelId(level);
    parameters.setInt("loses", loses);
    parameters.setInt("levelBoosters", levelBoosters);
    parameters.setInt("startingBoosters", startingBoosters);
    parameters.setInt("coinsSpent", coins);
    parameters.accumulatedValue = coins;
}

void AccumulatedAnalyticsInfo::appendLevelState(int level, JSONObject& object)
{
    setLevelId(level);
    object.set(FIELD_LEVEL_BOOSTERS, levelBoosters);
    object.set(FIELD_STARTING_BOOSTERS, startingBoosters);
    object.set(FIELD_VIDEO_MOVES, videoMoves);
}

void AccumulatedAnalyticsInfo::fields(Fields& f)
{
    f("level", levelId);
    f("loses", loses);
    f(FIELD_LEVEL_BOOSTERS, levelBoosters);
    f(FIELD_STARTING_BOOSTERS, startingBoosters);
    f(FIELD_VIDEO_MOVES, videoMoves);
    f("coins", coins);
    f("transactions", transactions);
}

}
