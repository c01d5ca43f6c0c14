/*
 * Empties each cell of the target table whose item belongs to "population-buildings", then lowers
 * the population by the sum of minPopulationCount over the unlocked locks.
 */
#include "board/migrations/population_migration_1_18_360.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/controllers/i_population_controller.h"
#include "board/model/merge_item.h"
#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/experience/experience_lock_manager.h"
#include "features/population/population_manager.h"

namespace quarrytide {

void PopulationMigration1_18_360::applyMigrations()
{
    const Own<IMergeTableController> controller = targetController();
    const auto isHouse = [](const MergeItem& item) { return item.groupId == "population-buildings"; };
    for (const MergePoint point : controller->getItemLocationsWithMatchingConditions(isHouse))
        controller->lastTable().value()->getCell(point)->setContent({});

    const auto population = PopulationManager::Instance().getOrCreatePopulationController(targetTable(), controller);
    // The decrease is capped at the current population, so it never takes more than the player
    // has: open zones worth 30 against a population of 20 take 20.
    population->decreasePopulation(std::min(populationOfOpenZones(), population->currentPopulation().value()));
}

int PopulationMigration1_18_360::populationOfOpenZones() const
{
    const auto locks = ExperienceLockManager::Instance().tryGetExperienceLockController(targetTable());
    // A table without a lock controller has no zones to pay for, so the decrease is by 0.
    if (!locks) return 0;
    int sum = 0;
    for (const ExperienceLockInfo& lock : locks->getUnlockedLocks()) sum += lock.minPopulationCount;
    return sum;
}

}
