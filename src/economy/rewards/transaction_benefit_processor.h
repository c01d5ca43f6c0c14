#pragma once

#include "economy/rewards/i_benefit_processor.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// Credits every reward of the game. Each operation takes the parts of a bundle in one order: crystals, coins, items,
// additional benefits.
//
//     TransactionBenefitProcessor::give(prize, RefererCategory::LevelUp, nullptr);
class TransactionBenefitProcessor final : public Singleton<TransactionBenefitProcessor>, public IBenefitProcessor {
public:
    TransactionBenefitProcessor();

    // Pays a reward that the game itself credits. The product id is for analytics, and may be left out.
    static void give(const TransactionBenefit& benefit, RefererCategory referer,
        const Own<InGameEventInfo>& currentEvent, const std::string& productId = "");

    void applyBenefit(
        const Guid& benefitId, Player& player, const TransactionBenefit& benefit, BackendTime actionTime) override;
    void logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType, const TransactionBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    void applyBenefitOnClient(GameEconomyAnalyticsType analyticsType, const TransactionBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    std::optional<PaymentConfirmationInfo> getConfirmation(const TransactionBenefit& gift) override;

private:
    std::vector<Own<IBenefitProcessor>> benefitProcessors;
};

}
