/*
 * Carries out the actions whose change to the player takes more than one assignment: lists are
 * extended or emptied, and entries are replaced by their id.
 */
#include "shop/records/shop_actions.h"

#include "data/records/record_lists.h"
#include "engine/core/random.h"

namespace quarrytide {

void ConfirmTransactionAction::updatePlayer(Player& player)
{
    auto& confirmed = player.coreData->confirmedTransactions;
    // An id that is already there isn't added again, so applying the action twice leaves one
    // entry.
    if (std::ranges::find(confirmed, transactionId) == confirmed.end()) confirmed.push_back(transactionId);
}

void OnPurchaseCompletedAction::updatePlayer(Player& player)
{
    // offerInfo is not moved out, so the action can still be written after it was applied.
    player.mergeData->purchasesHistoryStorage->updatePurchaseInfo(offerInfo);
}

void PurchasesRefreshAction::updatePlayer(Player& player)
{
    PurchasesHistoryStorage& storage = *player.mergeData->purchasesHistoryStorage;
    // The list is emptied before the time is set, so that a listener of lastPurchasesRefresh
    // doesn't meet the old period's purchases.
    storage.purchasesInfos.clear();
    storage.lastPurchasesRefresh.setValue(refreshTime);
}

void AdInfoSetLastViewedAction::fields(Fields& f)
{
    f("backendTime", backendTime);
    f("adProductId", adProductId);
}

void AdInfoSetLastViewedAction::updatePlayer(Player& player)
{
    player.mergeData->adsInfoStorage->setAdInfo(adProductId, backendTime);
}

void DailyObjectivesUtilities::replaceDailyObjectivesStorage(
    MergePlayer& player, const std::string& tableId, const DailyObjectivesStorage& storage)
{
    const auto copy = make<DailyObjectivesStorage>(storage);
    // The copy would otherwise carry the id of the record it came from, and the change would go
    // unnoticed.
    copy->storageGuid = newGuid();
    // The place is searched by the argument, while the copy keeps the tableId of storage. Both
    // have to name the same table for a later search to find this entry again.
    replaceOrAppend(player.dailyObjectivesStorage, copy, &DailyObjectivesStorage::tableId, tableId);
}

void DailyObjectivesUpdateAction::fields(Fields& f)
{
    f("tableId", tableId);
    f("dailyObjectivesStorage", dailyObjectivesStorage);
}

void DailyObjectivesUpdateAction::updatePlayer(MergePlayer& player)
{
    DailyObjectivesUtilities::replaceDailyObjectivesStorage(player, tableId, *dailyObjectivesStorage);
}

}
