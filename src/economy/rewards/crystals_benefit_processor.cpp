/*
 * Credits the crystals of a bundle, either straight into a given player record or, on the client,
 * through CrystalsManager, which queues the action and logs it. Only a positive amount has an
 * effect or asks for a confirmation.
 */
#include "economy/rewards/crystals_benefit_processor.h"

#include "economy/records/currency_actions.h"
#include "economy/rewards/crystals_manager.h"

namespace quarrytide {

void CrystalsBenefitProcessor::applyBenefit(const Guid&, Player& player, const TransactionBenefit& benefit, BackendTime)
{
    if (benefit.crystals > 0) CrystalsPendingActionsUtils::addCrystals(player, benefit.crystals);
}

void CrystalsBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType)
{
    // addCrystals takes the event before the analytics type, the reverse of addCoins, so the
    // arguments can't be copied from one call to the other.
    if (benefit.crystals > 0)
        CrystalsManager::Instance().addCrystals(benefit.crystals, referer, currentEvent, analyticsType, productId,
            PendingActionMode::SaveAndNotifyImmediately);
}

std::optional<PaymentConfirmationInfo> CrystalsBenefitProcessor::getConfirmation(const TransactionBenefit& gift)
{
    return confirmationIf(gift.crystals > 0);
}

}
