/*
 * Keeps the purchase counts of the current market period. Each usable player update replaces
 * currentStorage with the record's own storage, and a new period starts there if the old one has
 * run out or none was set. Questions are answered from that storage, while changes go out as
 * pending actions. Before the first record there is no storage, and the getters then return empty
 * or unknown values.
 */
#include "shop/market/purchases_history_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/gathered_actions.h"
#include "backend/player/merge_api.h"
#include "shop/records/shop_actions.h"

namespace quarrytide {

void PurchasesHistoryManager::init()
{
    Api::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<Player>& player) { onPlayerUpdated(player); });
}

void PurchasesHistoryManager::onPlayerUpdated(const Own<Player>& player)
{
    // Without a valid time the end of the period can't be judged, so the previous storage stays in
    // use until a later update.
    if (player && BackendTime::isTimeValid()) setNewInfos(player->mergeData->purchasesHistoryStorage);
}

// ---- The period ---------------------------------------------------------------------------------------------------

void PurchasesHistoryManager::setNewInfos(const Own<PurchasesHistoryStorage>& storage)
{
    currentStorage = storage;
    const bool hasPeriod = storage->lastPurchasesRefresh.value() != BackendTime::Unknown;
    if (hasPeriod && BackendTime::BackendNow() <= getNextMarketRefreshTime()) return;
    // The local must live until the function ends, because it has to cover the action that the
    // call below adds.
    const GatheredActions inNextFrame; // The record is just being announced, perhaps inside another announcement.
    setPurchasesRefreshTime();
}

// The action changes only the newest record. While the time is invalid the storage may be that of an older one, and the
// market would start new periods without end if it stayed as it is.
void PurchasesHistoryManager::setPurchasesRefreshTime()
{
    const BackendTime now = BackendTime::BackendNow();
    if (currentStorage) {
        // The counts are emptied before the new start is set, so that whoever follows the start
        // finds no old purchases.
        currentStorage->purchasesInfos.clear();
        currentStorage->lastPurchasesRefresh.setValue(now);
    }
    ApiPendingActions::addAction(make<PurchasesRefreshAction>(now));
}

std::optional<IBehaviorSubjectReadonly<BackendTime>> PurchasesHistoryManager::purchasesLastRefresh() const
{
    if (!currentStorage) return {};
    return currentStorage->lastPurchasesRefresh.getReadonly();
}

BackendTime PurchasesHistoryManager::getNextMarketRefreshTime() const
{
    if (!currentStorage) return BackendTime::Unknown;
    // A period that starts at 06:00 ends at 18:00.
    return currentStorage->lastPurchasesRefresh.value() + PURCHASES_REFRESH_COOLDOWN;
}

bool PurchasesHistoryManager::purchasesCanBeRefreshed() const
{
    return BackendTime::Now() >= getNextMarketRefreshTime();
}

// ---- Purchases ----------------------------------------------------------------------------------------------------

PurchaseInfo PurchasesHistoryManager::getInfo(const std::string& offerId) const
{
    const auto info = currentStorage ? currentStorage->getPurchaseInfo(offerId) : nullptr;
    // Returns a copy, so a caller may change it without touching the storage.
    return info ? *info : PurchaseInfo();
}

bool PurchasesHistoryManager::isFreeChestAvailable(int playerLevel) const
{
    constexpr int freeChestLevel = 4;
    // The second condition covers a period that has run out while its counts still stand, since
    // they are cleared only when a new period starts.
    return playerLevel >= freeChestLevel && (getInfo("free_chest").timesBought == 0 || purchasesCanBeRefreshed());
}

void PurchasesHistoryManager::setBoughtTime(const std::string& offerId, BackendTime boughtTime)
{
    PurchaseInfo info = getInfo(offerId);
    // An empty id is how getInfo says that the offer has no purchase in this period, so a fresh
    // record is made instead of raising a count.
    if (info.itemId.empty())
        info = PurchaseInfo(offerId, boughtTime);
    else
        ++info.timesBought;
    ApiPendingActions::addAction(make<OnPurchaseCompletedAction>(make<PurchaseInfo>(info)));
}

}
