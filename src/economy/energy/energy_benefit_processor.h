/*
 * Declares the processor for energy rewards, which keeps no state of its own and finds the
 * controller anew for each benefit.
 */
#pragma once

#include "economy/rewards/i_benefit_processor.h"

namespace quarrytide {

// Credits energy and unlimited energy. A table without an energy controller receives nothing.
class EnergyBenefitProcessor final : public IAdditionalBenefitProcessor {
public:
    static bool isCorrectType(const AdditionalBenefit& benefit);

    // Has an effect only if the player is the very record that Api holds as current. A copy with
    // equal contents is ignored.
    void applyBenefit(
        const Guid& benefitId, Player& player, const AdditionalBenefit& benefit, BackendTime actionTime) override;
    void logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType, const AdditionalBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    // The last argument, the economy type, isn't used here.
    void applyBenefitOnClient(GameEconomyAnalyticsType analyticsType, const AdditionalBenefit& benefit,
        RefererCategory referer, const Own<InGameEventInfo>& currentEvent, const std::string& productId,
        GameEconomyType type) override;
    // Depends on the type alone, not on whether the table has a controller.
    std::optional<PaymentConfirmationInfo> getConfirmation(const AdditionalBenefit& gift) override;
};

}
