#pragma once

#include "economy/rewards/i_benefit_processor.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// Credits every reward of the game. Each operation takes the parts of a bundle in one order: crystals, coins, items,
// additional benefits.
//
//     TransactionBenefitProcessor::Instance().applyBenefitOnClient(GameEconomyAnalyticsType::Standalone, prize,
//         RefererCategory::LevelUp, nullptr, "", GameEconomyType::Earned);
class TransactionBenefitProcessor final : public Singleton<TransactionBenefitProcessor>, public IBenefitProcessor {
public:
    TransactionBenefitProcessor();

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
