#pragma once

#include "economy/rewards/i_benefit_processor.h"

namespace quarrytide {

// Credits temporary workers. The entry's amount is the worker's lifetime in milliseconds.
class WorkerBenefitProcessor final : public IAdditionalBenefitProcessor {
public:
    static bool isCorrectType(const AdditionalBenefit& benefit);

    // Only logs the mistake: a worker needs an id, which the client and the backend would each draw differently.
    void applyBenefit(
        const Guid& benefitId, Player& player, const AdditionalBenefit& benefit, BackendTime actionTime) override;
    void logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType, const AdditionalBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    void applyBenefitOnClient(GameEconomyAnalyticsType analyticsType, const AdditionalBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    std::optional<PaymentConfirmationInfo> getConfirmation(const AdditionalBenefit& gift) override;
};

}
