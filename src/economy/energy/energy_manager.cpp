/*
 * Creates energy controllers on demand, one per table, and connects them with the player record.
 * Each player update is passed on as the newest record of each table that has a controller. In the
 * other direction, controllers save through updateEnergyInPlayer(), which queues the record as a
 * pending action. init() has to run before a controller is created, since it gives the builders
 * the interface for saving.
 */
#include "economy/energy/energy_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/tables/table_ids.h"
#include "economy/energy/base_energy_builder.h"
#include "economy/experience/experience_manager.h"
#include "economy/records/newest_record.h"
#include "economy/records/progress_actions.h"

namespace quarrytide {

EnergyManager::EnergyManager()
    : energyCreators{{MAIN_TABLE_ID, make<MainEnergyBuilder>()}, {SECOND_TABLE_ID, make<SecondEnergyBuilder>()}}
{
}

void EnergyManager::init()
{
    for (const auto& [tableId, builder] : energyCreators) builder->init(this);
    MergeApi::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) {
        if (player) onPlayerUpdated(*player);
    });
}

void EnergyManager::onPlayerUpdated(const MergePlayer& player)
{
    // Without a valid time the update is dropped here, since what a controller derives from a
    // record depends on the clock.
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
    // An existing controller is returned as it is; the experience controller passed in matters
    // only at creation.
    if (const auto known = tryGetEnergyController(tableId)) return known;
    if (!experienceController) experienceController = ExperienceManager::Instance().tryGetExperienceController(tableId);
    const auto& builder = energyCreators.at(tableId);
    return energyControllers.set(tableId, builder->createEnergyTableController(tableId, experienceController));
}

void EnergyManager::updateEnergyInPlayer(const Own<PlayerEnergyInfo>& info, PendingActionMode saveMode)
{
    ApiPendingActions::addAction(make<EnergyStatusSaveAction>(info), saveMode);
}

}
