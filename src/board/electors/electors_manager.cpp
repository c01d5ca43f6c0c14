/*
 * Creates a board's electors controller at the first request and hands out the stored one
 * afterwards. Builders registered per table id in the constructor decide which boards can have
 * one, and tryGetElectorsController() looks without creating.
 */
#include "board/electors/electors_manager.h"

#include "board/electors/electors_builder.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/experience/experience_manager.h"

namespace quarrytide {

ElectorsManager::ElectorsManager()
    : electorCreators{{MAIN_TABLE_ID, make<MainElectorsBuilder>()}, {SECOND_TABLE_ID, make<SecondElectorsBuilder>()}}
{
}

Own<IElectorsController> ElectorsManager::tryGetElectorsController(const std::string& tableId) const
{
    const auto* controller = electorControllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IElectorsController> ElectorsManager::getOrCreateElectorsController(const std::string& tableId,
    Ref<IMergeTableController> tableController, Ref<IExperienceController> experienceController)
{
    // Controllers passed in matter only when a new electors controller is built. For a stored one
    // they are ignored.
    Own<IElectorsController> controller = tryGetElectorsController(tableId);
    if (!controller) {
        const auto* builder = electorCreators.get(tableId);
        if (!builder) return nullptr;
        if (!tableController) tableController = MergeTablesManager::Instance().getOrCreateTableController(tableId);
        // The player has one level for both islands.
        if (!experienceController)
            experienceController = ExperienceManager::Instance().getOrCreateExperienceController(MAIN_TABLE_ID);
        controller = (*builder)->createElectorTableController(tableController, experienceController);
    }
    // A stored controller goes through this too. A new one is stored only afterwards, so until
    // this returns tryGetElectorsController() still finds none for it.
    controller->ensureInitialElectorsInTable();
    return electorControllers.set(tableId, controller);
}

}
