#include "economy/energy/energy_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/tables/table_ids.h"
#include "economy/energy/energy_controller.h"
#include "economy/experience/experience_manager.h"
#include "economy/records/newest_record.h"
#include "economy/records/progress_actions.h"
#include "runtime/util/time_utils.h"

namespace quarrytide {

namespace {
EnergyRules islandEnergyRules()
{
    return {
        .originalEnergy = 80,
        .refillInterval = TimeUtilsMS::minutes(2),
        .energyChangeStepInterval = TimeUtilsMS::hours(4),
        .bonusEnergy = {0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26,
            27, 28, 29, 30, 31, 32, 33, 34},
    };
}
}

EnergyManager::EnergyManager()
    : rulesOfTables{{MAIN_TABLE_ID, islandEnergyRules()}, {SECOND_TABLE_ID, islandEnergyRules()}}
{
}

void EnergyManager::init()
{
    MergeApi::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) {
        if (player) onPlayerUpdated(*player);
    });
}

void EnergyManager::onPlayerUpdated(const MergePlayer& player)
{
    if (!BackendTime::isTimeValid()) return;
    for (const auto& [tableId, controller] : OrderedMap(energyControllers)) // A listener may add a controller.
        if (const auto record = newestRecord(player.energyInfos, tableId)) controller->onPlayerUpdated(record);
}

Own<IEnergyController> EnergyManager::tryGetEnergyController(const std::string& tableId) const
{
    const auto* controller = energyControllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IEnergyController> EnergyManager::getOrCreateEnergyController(
    const std::string& tableId, Ref<IExperienceController> experienceController)
{
    if (const auto known = tryGetEnergyController(tableId)) return known;
    if (!experienceController) experienceController = ExperienceManager::Instance().tryGetExperienceController(tableId);
    return energyControllers.set(
        tableId, make<EnergyController>(tableId, rulesOfTables.at(tableId), this, experienceController));
}

void EnergyManager::updateEnergyInPlayer(const Own<PlayerEnergyInfo>& info, PendingActionMode saveMode)
{
    ApiPendingActions::addAction(make<EnergyStatusSaveAction>(info), saveMode);
}

}
