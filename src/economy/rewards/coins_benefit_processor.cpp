/*
 * Credits coins in two ways. applyBenefit changes a given player record directly, while
 * applyBenefitOnClient goes through CoinsManager, which queues a pending action and logs the gain.
 * A bundle without positive coins does nothing in either.
 */
#include "economy/rewards/coins_benefit_processor.h"

#include "economy/records/currency_actions.h"
#include "economy/rewards/coins_manager.h"

namespace quarrytide {

void CoinsBenefitProcessor::applyBenefit(const Guid&, Player& player, const TransactionBenefit& benefit, BackendTime)
{
    if (benefit.coins > 0) CoinsPendingActionUtils::addCoins(player, benefit.coins);
}

// The economy type is ignored, since CoinsManager logs these coins as Earned.
void CoinsBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType)
{
    if (benefit.coins > 0)
        CoinsManager::Instance().addCoins(benefit.coins, referer, analyticsType, currentEvent, productId,
            PendingActionMode::SaveAndNotifyImmediately);
}

std::optional<PaymentConfirmationInfo> CoinsBenefitProcessor::getConfirmation(const TransactionBenefit& gift)
{
    return confirmationIf(gift.coins > 0);
}

}
