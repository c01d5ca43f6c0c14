#pragma once

#include "backend/records/pending_action_mode.h"
#include "economy/records/currencies.h"
#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"
#include "services/analytics/game_economy_type.h"
#include "services/analytics/in_game_event_info.h"

namespace quarrytide {

struct Player;
struct TransactionBenefit;

// Follows the player's coins, and earns and spends them through pending actions.
class CoinsManager : public Manager<CoinsManager> {
public:
    BehaviorSubject<int> coinsQuantity{0};
    Subject<int> onMarketPurchase; // Delivers the coins spent on each purchase in the market.

    void init() override;

    void addCoins(int amount, RefererCategory category, GameEconomyAnalyticsType analyticsType,
        const Own<InGameEventInfo>& currentEvent, const std::string& productId, PendingActionMode mode);
    // Spends no more than the player holds. Analytics hear of it only with a product id. The prize may be null.
    void subtractCoins(const std::optional<std::string>& productId, int amount, RefererCategory refererCategory,
        const TransactionBenefit* prize, const Own<InGameEventInfo>& currentEvent, bool isMarketPurchase = false);
    void cheatAddCoins(int amount);

private:
    void onPlayerUpdated(const Own<Player>& player);
};

}
