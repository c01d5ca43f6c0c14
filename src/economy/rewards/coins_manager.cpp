/*
 * Mirrors the coins of the player record in coinsQuantity, and turns earning and spending into
 * pending actions plus analytics events. Neither addCoins nor subtractCoins sets coinsQuantity
 * itself; it is set from player updates.
 */
#include "economy/rewards/coins_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "economy/records/currency_actions.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

void CoinsManager::init()
{
    Api::Instance().signalPlayerUpdated.AddListener(
        this, [this](const Own<Player>& player) { onPlayerUpdated(player); });
    // The listener hears only of later updates, so a player that is already loaded is read here.
    onPlayerUpdated(Api::Instance().currentPlayer());
}

void CoinsManager::onPlayerUpdated(const Own<Player>& player)
{
    if (player) coinsQuantity.setValue(player->coreData->coins);
}

void CoinsManager::addCoins(int amount, RefererCategory category, GameEconomyAnalyticsType analyticsType,
    const Own<InGameEventInfo>& currentEvent, const std::string& productId, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<AddCoinsAction>(amount), mode);
    AnalyticsManager::Instance().logGameEconomyEvent(
        analyticsType, GameEconomyType::Earned, PaymentCurrency::Coins, amount, category, currentEvent, productId);
}

void CoinsManager::subtractCoins(const std::optional<std::string>& productId, int amount,
    RefererCategory refererCategory, const TransactionBenefit* prize, const Own<InGameEventInfo>& currentEvent,
    bool isMarketPurchase)
{
    // The cap applies to everything that follows: with 30 coins held and a price of 50, the
    // action, the market signal and analytics all get 30.
    const int spent = std::min(amount, coinsQuantity.value());
    ApiPendingActions::addAction(make<UseCoinsAction>(spent));
    if (isMarketPurchase) onMarketPurchase.emit(spent);
    if (productId)
        AnalyticsManager::Instance().logInnerCurrencyUsage(
            *productId, prize, spent, PaymentCurrency::Coins, {refererCategory, {}}, currentEvent);
}

void CoinsManager::cheatAddCoins(int amount)
{
    ApiPendingActions::addAction(make<CheatAddCoins>(amount));
}

}
