/*
 * Declares the processor for the plain coin amount of a bundle. It doesn't override
 * logBenefitToAnalytics, as the client path already logs through CoinsManager.
 */
#pragma once

#include "economy/rewards/i_benefit_processor.h"

namespace quarrytide {

// Credits the coins of a bundle.
class CoinsBenefitProcessor final : public IBenefitProcessor {
public:
    // Changes only the record passed in and ignores the id and the time.
    void applyBenefit(
        const Guid& benefitId, Player& player, const TransactionBenefit& benefit, BackendTime actionTime) override;
    void applyBenefitOnClient(GameEconomyAnalyticsType analyticsType, const TransactionBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    std::optional<PaymentConfirmationInfo> getConfirmation(const TransactionBenefit& gift) override;
};

}
