/*
 * Puts a snapshot back in two stages. applySnapshot resets the player on the backend and locally,
 * then hands a list of loading tasks to the reload; one of them runs applySnapshotData for the
 * player that the log-in has made. That method changes the boards and some records of the game
 * directly and gathers most saves for the backend in one list, which the helpers extend and
 * ApiPendingActions gets at the end.
 */
#include "backend/client/api_user_id.h"
#include "backend/client/api_v2.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"
#include "catalogue/tasks/chain_tasks_utilities.h"
#include "data/loading/loading_task_v2.h"
#include "data/records/record_lists.h"
#include "devtools/snapshots/merge_snapshots_utilities.h"
#include "devtools/snapshots/snapshot_storage.h"
#include "economy/records/currency_actions.h"
#include "economy/records/progress_actions.h"
#include "economy/rewards/coins_manager.h"
#include "economy/rewards/crystals_manager.h"
#include "features/population/population_manager.h"
#include "features/records/object_delivery_actions.h"
#include "features/records/workers_actions.h"
#include "popups/records/discoveries_actions.h"
#include "shell/startup/load_game.h"
#include "shop/records/shop_actions.h"
#include "tutorials/records/tutorial_status_save_action.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
using Actions = std::vector<Own<PendingAction>>;

// Only extends the list; nothing is passed on until applySnapshotData does so.
// discoveriesInfoStorage must be set, as it is read without a check.
void appendProgressActions(Actions& actions, const SnapshotStorage& storage)
{
    actions.push_back(make<TutorialStatusSaveAction>(storage.tutorialStatuses));
    actions.push_back(make<MergeTableKnownItemsSave>(storage.discoveriesInfoStorage->knownItems));
    actions.push_back(make<MergeTableKnownItemsRewardedSave>(storage.discoveriesInfoStorage->knownItemsRewarded));
    actions.push_back(make<IngredientSaveAction>(storage.ingredients));
    // Each parcel gets an action of its own, with the table id of its delivery.
    for (const auto& delivery : storage.objectsDelivery)
        for (const auto& parcel : delivery->objectDeliveryInfo)
            actions.push_back(make<ObjectDeliverySave>(delivery->tableId, parcel));
    for (const auto& objectives : storage.dailyObjectivesStorage)
        actions.push_back(make<DailyObjectivesUpdateAction>(objectives->tableId, objectives));
    for (const auto& orders : storage.orders) actions.push_back(make<OrdersSaveAction>(orders));
}

// The population isn't restored: each table's balance only gets an addition of nothing.
void appendCurrencyActions(Actions& actions, const SnapshotStorage& storage)
{
    for (const auto& energy : storage.energy) actions.push_back(make<EnergyStatusSaveAction>(energy));
    for (const auto& experience : storage.experience) actions.push_back(make<ExperienceSaveAction>(experience));
    for (const PlayerPopulation& population : storage.population)
        actions.push_back(make<BalancesAddToBalanceAction>(0, PopulationManager::getBalanceId(population.tableId)));
    for (const auto& workers : storage.workers) actions.push_back(make<ReplaceWorkerAction>(workers));
    // Use before add turns the balance into the stored amount: with 30 crystals now and 100 in the
    // snapshot, 30 go and 100 come. Adding alone would leave 130. Coins work the same way.
    actions.push_back(make<UseCrystalsAction>(CrystalsManager::Instance().crystalsQuantity.value()));
    actions.push_back(make<AddCrystalsAction>(storage.gold));
    actions.push_back(make<UseCoinsAction>(CoinsManager::Instance().coinsQuantity.value()));
    actions.push_back(make<AddCoinsAction>(storage.banknotes));
}

// What was due ten minutes after the snapshot is due ten minutes from now.
void applyBoards(const SnapshotStorage& storage)
{
    // A snapshot without a time gives 0, so its boards aren't shifted.
    const int64_t elapsed = storage.snapshotTime.isTimeSet() ? BackendTime::Now().timeSince(storage.snapshotTime) : 0;
    for (const auto& board : storage.tables) {
        const auto controller = MergeTablesManager::Instance().getOrCreateTableController(board->tableId);
        if (!controller) {
            logWarning("The snapshot holds a board that the game doesn't have: " + board->tableId);
            continue;
        }
        PlayerMergeTable shifted;
        shifted.tableId = board->tableId;
        // The shift changes a clone, so the board in the storage keeps its times.
        shifted.table = board->table->clone();
        shifted.table->propagateTime(elapsed);
        controller->applySnapshots(shifted);
    }
}

// The saves of these records only append one that the player doesn't hold, and the first of a table counts. So they
// take the places of those that the log-in has just made for the new player.
void replaceFreshRecords(const SnapshotStorage& storage)
{
    MergePlayer& player = *MergeApi::Instance().currentPlayer();
    for (const auto& orders : storage.orders) replaceOrAppend(player.ordersInfos, orders, &PlayerOrders::tableId);
    for (const auto& energy : storage.energy) replaceOrAppend(player.energyInfos, energy, &PlayerEnergyInfo::tableId);
    for (const auto& experience : storage.experience)
        replaceOrAppend(player.experienceInfos, experience, &PlayerExperience::tableId);
}
}

Task<> MergeSnapshotsUtilities::applySnapshot(Own<SnapshotStorage> storage)
{
    const auto copy = storage->copy(); // The game goes on to change the records that it gets.
    // Validity is checked first, so an invalid snapshot doesn't reset the backend. Without a
    // device id the backend isn't asked, and the reset is local.
    if (!copy->isValid() || (ApiUserId::hasDeviceId() && !co_await ApiV2::Instance().resetProgress())) {
        logError("Snapshot failed");
        co_return;
    }
    // Reached only after the backend has agreed or wasn't needed, so a refusal leaves the local
    // player as it was.
    MergeApi::resetProgress();

    const auto loading = make<LoadingTaskListV2>("MergeSnapshot");
    // The lambda holds the copy, as this task ends when the reload begins and the data is applied
    // later.
    loading->addTask(LoadingTaskV2::create("ApplySnapshot", [copy] { applySnapshotData(*copy); }), 1);
    loading->addTask(MergeWorldSceneBase::getCurrentSceneOpenTask(), 99);
    LoadGame::reloadGame(loading);
}

void MergeSnapshotsUtilities::applySnapshotData(const SnapshotStorage& storage)
{
    // Chain tasks are saved one by one, ahead of the gathered actions.
    for (const auto& tasks : storage.chainTasks)
        ChainTasksUtilities::saveOnBackend(tasks, false, PendingActionMode::SaveAndNotifyImmediately);
    Actions actions;
    appendProgressActions(actions, storage);
    for (const auto& lock : storage.experienceLocks) ApiPendingActions::addAction(make<ExperienceLockSaveAction>(lock));
    applyBoards(storage);
    // Reads the current crystals and coins, so nothing may change them between here and
    // addActions.
    appendCurrencyActions(actions, storage);
    // Must come before the saves are added, so that they meet the snapshot's records instead of
    // the fresh ones.
    replaceFreshRecords(storage);
    ApiPendingActions::addActions(actions);
}

}
