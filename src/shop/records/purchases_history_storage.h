#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"
#include "runtime/subjects/behavior_subject.h"

namespace quarrytide {

// How often one offer of the market was bought since the last refresh, and when first.
struct PurchaseInfo : JSONSupport {
    std::string itemId;
    int timesBought = 0;
    BackendTime lastBoughtTime;

    PurchaseInfo() = default;
    PurchaseInfo(std::string itemId, BackendTime lastBoughtTime)
        : itemId(std::move(itemId))
        , timesBought(1)
        , lastBoughtTime(lastBoughtTime)
    {
    }
    void fields(Fields& f) override
    {
        f("itemId", itemId);
        f("timesBought", timesBought);
        f("lastBoughtTime", lastBoughtTime);
    }
};

struct PurchasesHistoryStorage : JSONSupport {
    BehaviorSubject<BackendTime> lastPurchasesRefresh;
    std::vector<Own<PurchaseInfo>> purchasesInfos;

    Own<PurchaseInfo> getPurchaseInfo(const std::string& id) const; // none for an empty id
    void updatePurchaseInfo(Own<PurchaseInfo> info); // Removes the first entry with the same id and appends this one.

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;
};

}
