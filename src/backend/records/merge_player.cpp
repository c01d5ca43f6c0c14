/*
 * Maps the board progress to and from JSON and finds single records in its lists by id. The
 * lookups hand out the stored record itself, so a change made through the result changes the
 * player's progress.
 */
#include "backend/records/merge_player.h"

#include "data/records/record_lists.h"

namespace quarrytide {

void MergePlayer::fields(Fields& f)
{
    f("tutorialStatuses", tutorialStatuses);
    f("playerWorkers", playerWorkers);
    f("playerWorldWorkers", playerWorldWorkers);
    f("mergeTables", mergeTables);
    f("energyInfos", energyInfos);
    f("experienceInfos", experienceInfos);
    f("adsInfoStorage", adsInfoStorage);
    f("ordersInfos", ordersInfos);
    f("chainTasks", chainTasks);
    f("experienceLocks", experienceLocks);
    f("purchasesHistoryStorage", purchasesHistoryStorage);
    f("discoveriesInfoStorage", discoveriesInfoStorage);
    f("dailyVideoStatus", dailyVideoStatus);
    f("objectsDelivery", objectsDelivery);
    f("dailyObjectivesStorage", dailyObjectivesStorage);
    f("dailyDeals", dailyDeals);
    // The list is passed, not its owner, so reading fills the object that is already there.
    f("ingredients", *ingredients);
}

Own<PlayerMergeTable> MergeEntitiesExtensions::getTable(const MergePlayer& player, const std::string& tableId)
{
    return findRecord(player.mergeTables, &PlayerMergeTable::tableId, tableId);
}

Own<PlayerExperienceLock> MergeEntitiesExtensions::getOrCreateExperienceLock(MergePlayer& player, const std::string& id)
{
    // Searching first keeps one lock for a group: a second call with the same id gets the lock
    // that the first one added.
    if (const auto known = findRecord(player.experienceLocks, &PlayerExperienceLock::groupId, id)) return known;
    const auto lock = make<PlayerExperienceLock>();
    lock->groupId = id;
    return player.experienceLocks.emplace_back(lock);
}

}
