/*
 * Looks up, replaces and serialises the market's purchase entries, where an update puts the newest
 * entry last.
 */
#include "shop/records/purchases_history_storage.h"

#include "data/records/record_lists.h"

namespace quarrytide {

Own<PurchaseInfo> PurchasesHistoryStorage::getPurchaseInfo(const std::string& id) const
{
    return id.empty() ? nullptr : findRecord(purchasesInfos, &PurchaseInfo::itemId, id);
}

void PurchasesHistoryStorage::updatePurchaseInfo(Own<PurchaseInfo> info)
{
    // Removing has to come before the append: afterwards, the first match for a new id would be
    // the entry just added. It also reads itemId before info is moved away.
    removeFirst(purchasesInfos, &PurchaseInfo::itemId, info->itemId);
    purchasesInfos.push_back(std::move(info));
}

JSONObject PurchasesHistoryStorage::toJSON() const
{
    JSONObject json;
    // Only the subject's current value is stored, not the subject.
    BackendTimeExtensions::set(json, "lastPurchasesRefresh", lastPurchasesRefresh.value());
    json.set("purchasesInfos", purchasesInfos);
    return json;
}

void PurchasesHistoryStorage::fromJSON(const JSONObject& json)
{
    lastPurchasesRefresh.setValue(BackendTimeExtensions::getTime(json, "lastPurchasesRefresh"));
    purchasesInfos = JsonExtensions::readArray<Own<PurchaseInfo>>(json, "purchasesInfos");
}

}
