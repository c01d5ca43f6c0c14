/*
 * Creates the workers controller of a table when it is first asked for, and keeps it for later
 * requests. A player update goes to the controllers that exist by then. One created later is given
 * the current player's record at once, so it needn't wait for the next update.
 */
#include "features/workers/workers_manager.h"

#include "backend/player/api.h"
#include "backend/player/merge_api.h"
#include "board/tables/table_ids.h"
#include "data/records/record_lists.h"
#include "features/workers/worker_builder.h"

namespace quarrytide {

namespace {
// A table without workers in the player record keeps those that it had.
void handWorkersTo(IWorkersController& controller, const MergePlayer& player)
{
    if (const auto record = findRecord(player.playerWorldWorkers, &PlayerWorkers::tableId, controller.tableId()))
        controller.onPlayerUpdated(record);
}
}

WorkersManager::WorkersManager()
    : workerCreators{{MAIN_TABLE_ID, make<WorkerBuilder>()}, {SECOND_TABLE_ID, make<WorkerBuilder>()}}
{
}

void WorkersManager::init()
{
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) { onPlayerUpdated(player); });
}

void WorkersManager::onPlayerUpdated(const Own<MergePlayer>& player)
{
    if (!player) return;
    // The controllers' listeners may ask for a controller that doesn't exist yet.
    const auto controllers = workersControllers;
    // A controller created during this loop isn't in the copy; it gets the current player, if
    // there is one, in getOrCreateWorkerController.
    for (const auto& [tableId, controller] : controllers) handWorkersTo(*controller, *player);
}

Own<IWorkersController> WorkersManager::tryGetWorkerController(const std::string& tableId) const
{
    const auto* controller = workersControllers.get(tableId);
    return controller ? *controller : nullptr;
}

Own<IWorkersController> WorkersManager::getOrCreateWorkerController(const std::string& tableId)
{
    if (const auto known = tryGetWorkerController(tableId)) return known;
    const auto controller = workerCreators.at(tableId)->createWorkerController(tableId);
    // It is stored before the record is handed over, so that a listener that asks for this table
    // in the meantime gets this controller and doesn't create a second one.
    workersControllers.set(tableId, controller);
    if (const auto player = MergeApi::Instance().currentPlayer()) handWorkersTo(*controller, *player);
    return controller;
}

}
