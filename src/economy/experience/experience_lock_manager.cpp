/*
 * Makes and keeps one lock controller for each table, with locks translated from the table's map.
 * The map is read only when the controller is made, so a later call keeps its locks and just
 * connects it to the collaborators passed in.
 */
#include "economy/experience/experience_lock_manager.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/model/map_info.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/experience/experience_lock_controller.h"

namespace quarrytide {

namespace {
std::vector<ExperienceLockInfo> locksOf(const MapInfo& map)
{
    std::vector<ExperienceLockInfo> locks;
    for (const TableCloudInfo& cloud : map.cloudInfos)
        locks.push_back({
            .lockId = cloud.cloudId,
            .isExtraIsland = cloud.isExtraIsland,
            .minExperienceLevel = cloud.level,
            .minPopulationCount = cloud.populationCount,
            .connectedClouds = cloud.relatedClouds,
            .connectedHero = cloud.getRequiredItem(),
        });
    return locks;
}
}

Own<IExperienceLockController> ExperienceLockManager::tryGetExperienceLockController(const std::string& tableId) const
{
    // get() answers a pointer to the stored entry, or null for an unknown table, which becomes an
    // empty result here.
    const auto* controller = controllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IExperienceLockController> ExperienceLockManager::getOrCreateExperienceLockController(const std::string& tableId,
    Ref<IMergeTableController> tableController, Ref<IExperienceController> experienceController,
    Ref<IOrdersController> ordersController, Ref<IPopulationController> populationController)
{
    auto controller = tryGetExperienceLockController(tableId);
    if (!controller)
        controller =
            controllers.set(tableId, make<ExperienceLockController>(tableId, locksOf(tableController->mapInfo())));
    // Runs for a known controller, too. The braces fill the fields by position, with population
    // before orders, unlike this method's parameters.
    controller->init({experienceController, populationController, ordersController, &MergeApi::ManagersContext()});
    return controller;
}

}
