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

// Follows the player's crystals, and earns and spends them through pending actions. It also knows what things cost.
class CrystalsManager : public Manager<CrystalsManager> {
public:
    BehaviorSubject<int> crystalsQuantity{0};
    Subject<int> onMarketPurchase; // Delivers the crystals spent on each purchase in the market.

    void init() override;

    void addCrystals(int amount, RefererCategory category, const Own<InGameEventInfo>& currentEvent,
        GameEconomyAnalyticsType analyticsType, const std::string& productId, PendingActionMode mode);
    // The backend is told the whole amount, even when the player holds less. The prize may be null.
    void subtractCrystals(const std::string& productId, int amount, RefererCategory refererCategory,
        const TransactionBenefit* prize, const Own<InGameEventInfo>& currentEvent, bool isMarketPurchase = false);
    void cheatAddCrystals(int amount);

    // Exchange rates. No price is below 1.
    static int getCrystalsPerDollars(float dollars);
    static int getCoinsPerDollars(float dollars);
    static int getCurrencyPerDollar(float dollars, int currencyPerDollar);
    static int getCoinsAmountFromCrystals(float crystals); // The result is a multiple of 5, and 0 for no crystals.

    // What it costs to skip a wait.
    static int getCrystalsPriceForTime(int64_t timeRemainingMs);
    static int getCrystalsPriceForTimeCommunityBuilding(int64_t timeRemainingMs);
    static int getCoinsPriceForTime(int64_t timeRemainingMs);
    static int currencyPriceByTime(int64_t timeRemainingMs, int currencyPerDollar);
    static float getUpgradeTimePriceUnits(int64_t timeRemainingMs);

    static int roundCurrencyAmount(float amount); // The larger the amount, the rounder the result.
    static float getExtraObjectDiscount(float rarity); // The discount is a share of the price, from 0.1 to 0.99.

private:
    void onPlayerUpdated(const Own<Player>& player);
};

}
