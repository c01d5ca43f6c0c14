/*
 * Mirrors the player's crystals, queues their changes as pending actions, and computes prices.
 * Prices for time start from milliseconds, become dollars by one of two formulas, and end in
 * getCurrencyPerDollar, which converts them to a whole amount of currency. The price methods are
 * static and don't use the current balance.
 */
#include "economy/rewards/crystals_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "economy/records/currency_actions.h"
#include "services/analytics/analytics_manager.h"
#include "shop/market/purchase_helpers.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

void CrystalsManager::init()
{
    Api::Instance().signalPlayerUpdated.AddListener(
        this, [this](const Own<Player>& player) { onPlayerUpdated(player); });
    // Reads a player that was loaded before the listener was added. Without one, crystalsQuantity
    // keeps its 0.
    onPlayerUpdated(Api::Instance().currentPlayer());
}

void CrystalsManager::onPlayerUpdated(const Own<Player>& player)
{
    if (player) crystalsQuantity.setValue(player->coreData->crystals);
}

void CrystalsManager::addCrystals(int amount, RefererCategory category, const Own<InGameEventInfo>& currentEvent,
    GameEconomyAnalyticsType analyticsType, const std::string& productId, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<AddCrystalsAction>(amount), mode);
    AnalyticsManager::Instance().logGameEconomyEvent(
        analyticsType, GameEconomyType::Earned, PaymentCurrency::Crystals, amount, category, currentEvent, productId);
}

void CrystalsManager::subtractCrystals(const std::string& productId, int amount, RefererCategory refererCategory,
    const TransactionBenefit* prize, const Own<InGameEventInfo>& currentEvent, bool isMarketPurchase)
{
    // Unlike the coins, the amount isn't capped by what the player holds, and the signal and
    // analytics get the same full amount.
    ApiPendingActions::addAction(make<UseCrystalsAction>(amount));
    if (isMarketPurchase) onMarketPurchase.emit(amount);
    AnalyticsManager::Instance().logInnerCurrencyUsage(
        productId, prize, amount, PaymentCurrency::Crystals, {refererCategory, {}}, currentEvent);
}

void CrystalsManager::cheatAddCrystals(int amount)
{
    ApiPendingActions::addAction(make<CheatAddCrystals>(amount));
}

// ---- Prices -------------------------------------------------------------------------------------------------------

namespace {
// Used only by getCrystalsPriceForTime. The adjustment below belongs to the other formula, in
// currencyPriceByTime.
constexpr float dollarsPer100Seconds = 0.02f;
constexpr float timePriceAdjustment = 1.05f;

// The longer the wait, the cheaper each of its minutes.
int priceUnitsPerMinute(int64_t minutes)
{
    struct Rate {
        int belowMinutes, units;
    };
    // The limits are exclusive and must ascend, because the first match wins: 4 minutes cost 60
    // units each, 5 minutes cost 50. The rate holds for the whole wait and not slice by slice, so
    // 20 minutes give 20 * 35 = 700 units.
    static constexpr Rate rates[] = {{5, 60}, {13, 50}, {35, 35}, {50, 28}, {125, 23}};
    for (const Rate rate : rates)
        if (minutes < rate.belowMinutes) return rate.units;
    return 20;
}
}

int CrystalsManager::getCurrencyPerDollar(float dollars, int currencyPerDollar)
{
    // The minimum is applied after rounding, so even 0 dollars cost 1.
    return std::max(1, roundToInt(static_cast<float>(currencyPerDollar) * dollars));
}

int CrystalsManager::getCrystalsPerDollars(float dollars)
{
    return getCurrencyPerDollar(dollars, PaymentsManager::CRYSTALS_PER_DOLLAR);
}

int CrystalsManager::getCoinsPerDollars(float dollars)
{
    return getCurrencyPerDollar(dollars, PaymentsManager::COINS_PER_DOLLAR);
}

int CrystalsManager::getCoinsAmountFromCrystals(float crystals)
{
    // Needed because the minimum of 1 in getCurrencyPerDollar would otherwise turn no crystals
    // into a coin before the rounding.
    if (crystals == 0) return 0;
    const int coins = getCoinsPerDollars(crystals / PaymentsManager::CRYSTALS_PER_DOLLAR);
    return PurchaseHelpers::roundToNearest(static_cast<float>(coins), 5);
}

int CrystalsManager::getCrystalsPriceForTime(int64_t timeRemainingMs)
{
    const float seconds = static_cast<float>(timeRemainingMs) / 1000;
    // The wait is priced in steps of 100 seconds: an hour is 3600 seconds, 36 steps, or 0.72
    // dollars. A wait that rounds to no steps still costs 1 crystal.
    const int hundreds = PurchaseHelpers::roundToNearest(seconds, 100) / 100;
    return getCrystalsPerDollars(static_cast<float>(hundreds) * dollarsPer100Seconds);
}

int CrystalsManager::getCrystalsPriceForTimeCommunityBuilding(int64_t timeRemainingMs)
{
    // The multiplier takes the place of the crystals per dollar, and the rest of the formula is
    // the one used for coins.
    return currencyPriceByTime(timeRemainingMs, PaymentsManager::communityBuildingsMultiplier());
}

int CrystalsManager::getCoinsPriceForTime(int64_t timeRemainingMs)
{
    return currencyPriceByTime(timeRemainingMs, PaymentsManager::COINS_PER_DOLLAR);
}

int CrystalsManager::currencyPriceByTime(int64_t timeRemainingMs, int currencyPerDollar)
{
    // An hour has 60 * 23 = 1380 units, so it costs 0.138 * 1.05 = 0.1449 dollars before the
    // conversion. The units are a float, which keeps the division from dropping the fraction.
    const float dollars = getUpgradeTimePriceUnits(timeRemainingMs) / 10000 * timePriceAdjustment;
    return getCurrencyPerDollar(dollars, currencyPerDollar);
}

float CrystalsManager::getUpgradeTimePriceUnits(int64_t timeRemainingMs)
{
    // Started minutes don't count: 59,999 ms give 0 units, and the price then falls back to the
    // minimum of 1.
    const int64_t minutes = timeRemainingMs / 60'000;
    return static_cast<float>(minutes * priceUnitsPerMinute(minutes));
}

int CrystalsManager::roundCurrencyAmount(float amount)
{
    struct Rounding {
        float above;
        int step;
    };
    // Must run from the largest limit down, since the first one exceeded decides. Limits are
    // exclusive: 500 is still rounded in steps of 10, and 501 in steps of 25.
    static constexpr Rounding roundings[] = {{2500, 50}, {500, 25}, {100, 10}};
    for (const Rounding rounding : roundings)
        if (amount > rounding.above) return PurchaseHelpers::roundToNearest(amount, rounding.step);
    return PurchaseHelpers::roundToNearest(amount, 5);
}

float CrystalsManager::getExtraObjectDiscount(float rarity)
{
    struct Discount {
        float aboveRarity, share;
    };
    // Also ordered from the top, with exclusive limits: a rarity of exactly 1000 misses the 0.75
    // entry and gets 0.6. At 100 or below, no entry matches and the share is 0.1.
    static constexpr Discount discounts[] = {{150000, 0.99f}, {60000, 0.98f}, {25000, 0.97f}, {10000, 0.95f},
        {4000, 0.9f}, {2000, 0.85f}, {1000, 0.75f}, {650, 0.6f}, {400, 0.5f}, {250, 0.35f}, {100, 0.2f}};
    for (const Discount discount : discounts)
        if (rarity > discount.aboveRarity) return discount.share;
    return 0.1f;
}

}
