/*
 * Creates experience controllers on first demand and forwards stored records to them. init()
 * subscribes to player updates, and an update goes to the controllers that exist by then. One made
 * later is given the current player's record as it is created.
 */
#include "economy/experience/experience_manager.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "backend/records/player.h"
#include "board/tables/table_ids.h"
#include "economy/experience/main_experience_builder.h"
#include "economy/records/newest_record.h"

namespace quarrytide {

ExperienceManager::ExperienceManager()
    : experienceCreators{{MAIN_TABLE_ID, make<MainExperienceBuilder>()}}
{
}

void ExperienceManager::init()
{
    MergeApi::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) {
        if (player) onPlayerUpdated(*player);
    });
}

void ExperienceManager::onPlayerUpdated(const MergePlayer& player)
{
    // A table without a stored record is skipped, so its controller keeps the one it has.
    for (const auto& [tableId, controller] : experienceControllers)
        if (const auto record = newestRecord(player.experienceInfos, tableId)) controller->onPlayerUpdated(record);
}

// Creates the controller if it has not been asked for before.
int ExperienceManager::mainExperienceLevel()
{
    return getOrCreateExperienceController(MAIN_TABLE_ID)->currentLevel().value();
}

Own<IExperienceController> ExperienceManager::tryGetExperienceController(const std::string& tableId) const
{
    const auto* controller = experienceControllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IExperienceController> ExperienceManager::getOrCreateExperienceController(const std::string& tableId)
{
    if (const auto known = tryGetExperienceController(tableId)) return known;
    const auto controller = experienceCreators.at(tableId)->createExperienceTableController(tableId);
    // Gives the controller a level 1 record even if no player is loaded yet.
    controller->ensureInitialExperienceInTable();
    // Registered before the lookup below, since onPlayerUpdated() reaches just the controllers in
    // this map.
    experienceControllers.set(tableId, controller);
    // The stored record was announced before this controller existed.
    if (const auto player = Api::Instance().currentPlayer()) onPlayerUpdated(*player->mergeData);
    return controller;
}

}
