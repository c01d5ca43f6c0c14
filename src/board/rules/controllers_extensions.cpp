/*
 * Looks up a controller in the running game at each call and passes the request on. Where a
 * controller is missing, events and deliveries are dropped without a word, and a zone counts as
 * locked.
 */
#include "board/rules/controllers_extensions.h"

#include "board/controllers/i_experience_lock_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/table_event_manager.h"
#include "board/tables/i_merge_table_controller.h"

namespace quarrytide {

bool ControllersExtensions::isLockedZone(MergeGameRunner& gameRunner, const std::string& zoneId)
{
    const auto locks = gameRunner.getController<IExperienceLockController>();
    return !locks || locks->isLocked(zoneId);
}

void ControllersExtensions::registerFireEvent(MergeGameRunner& gameRunner, TableEvent tableEvent)
{
    const auto table = gameRunner.getController<IMergeTableController>();
    if (!table) return;
    // The event came by value, so the caller's own keeps its id; whatever id this copy had is
    // overwritten.
    tableEvent.tableId = table->tableId();
    TableEventManager::Instance().fireEvent(tableEvent);
}

void ControllersExtensions::addItemsToObjectDelivery(
    MergeGameRunner& gameRunner, const std::vector<MergeItemQuantity>& items)
{
    const auto table = gameRunner.getController<IMergeTableController>();
    const auto electors = gameRunner.getController<IElectorsController>();
    if (table && electors) table->addItemsToObjectDelivery(electors, items);
}

}
