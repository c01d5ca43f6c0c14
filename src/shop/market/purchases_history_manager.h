#pragma once

#include "runtime/app/manager.h"
#include "shop/records/purchases_history_storage.h"

namespace quarrytide {

struct Player;

// Counts how often each offer of the market was bought in the current period of twelve hours.
class PurchasesHistoryManager final : public Manager<PurchasesHistoryManager> {
public:
    static constexpr int64_t PURCHASES_REFRESH_COOLDOWN = 43'200'000; // In milliseconds.

    void init() override;

    // The start of the period. The subject belongs to the current player record, and there is none before the first.
    std::optional<IBehaviorSubjectReadonly<BackendTime>> purchasesLastRefresh() const;
    BackendTime getNextMarketRefreshTime() const;
    bool purchasesCanBeRefreshed() const;
    void setPurchasesRefreshTime(); // Starts a new period, without purchases.

    PurchaseInfo getInfo(const std::string& offerId) const; // An empty record for an offer that wasn't bought.
    bool isFreeChestAvailable(int playerLevel) const;
    void setBoughtTime(const std::string& offerId, BackendTime boughtTime); // Counts one purchase.

private:
    void onPlayerUpdated(const Own<Player>& player);
    void setNewInfos(const Own<PurchasesHistoryStorage>& storage);

    Own<PurchasesHistoryStorage> currentStorage;
};

}
