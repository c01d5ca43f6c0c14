/*
 * Declares a benefit processor that is itself made of smaller ones, one for each entity type.
 * Callers use it through IBenefitProcessor like any other, and it passes on each entry.
 */
#pragma once

#include "economy/rewards/i_benefit_processor.h"

#include <map>

namespace quarrytide {

// Hands each additional benefit of a bundle to the processor of its entity type. One without a processor is skipped.
class AdditionalBenefitProcessors final : public IBenefitProcessor {
public:
    using Processors = std::map<EntityType, Own<IAdditionalBenefitProcessor>>;
    // Takes the map by value and moves it in, so the caller hands over the processors.
    explicit AdditionalBenefitProcessors(Processors processors);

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
    // Returns null when the type has no processor. The pointer is borrowed from the map, so it
    // mustn't outlive this object.
    IAdditionalBenefitProcessor* processorOf(const AdditionalBenefit& entry) const;

    Processors processors;
};

}
