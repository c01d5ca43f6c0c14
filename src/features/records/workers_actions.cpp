/*
 * Finds, creates or replaces the workers of a table in the player record. Both utilities map an
 * empty table id to "main" before they search, and both add a missing table through copyFor.
 */
#include "features/records/workers_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

static const std::string& orMain(const std::string& tableId)
{
    // Static, so that the returned reference outlives the call. For a table id that isn't empty,
    // the reference is to the caller's own string.
    static const std::string main = "main";
    return tableId.empty() ? main : tableId;
}

static Own<PlayerWorkers> copyFor(const std::string& tableId, const PlayerWorkers& other)
{
    const auto workers = make<PlayerWorkers>();
    workers->tableId = tableId;
    // The lists are copied but their handles point to the same workers. The extra worker count
    // isn't taken over and starts at 0.
    workers->busyWorkers = other.busyWorkers;
    workers->temporaryWorkers = other.temporaryWorkers;
    workers->workersElapsedSecondsTotal = other.workersElapsedSecondsTotal;
    return workers;
}

int WorkersUtilities::GetOrCreateMigrationWorker(MergePlayer& player, const std::string& tableId)
{
    const std::string& table = orMain(tableId);
    auto& all = player.playerWorldWorkers;
    const auto place = positionOf(all, &PlayerWorkers::tableId, table) - all.begin();
    // An index stays valid when push_back moves the storage. With 2 tables and no match, place is
    // 2, which is where the new entry lands.
    if (place == std::ssize(all)) {
        all.push_back(copyFor(table, *player.playerWorkers));
        player.playerWorkers->tableId = table;
    }
    return static_cast<int>(place);
}

void WorkersUtilities::replaceWorker(MergePlayer& player, const Own<PlayerWorkers>& workers)
{
    const std::string& table = orMain(workers->tableId);
    auto& all = player.playerWorldWorkers;
    const auto found = positionOf(all, &PlayerWorkers::tableId, table);
    if (found == all.end())
        all.push_back(copyFor(table, *workers));
    else
        *found = workers;
}

}
