/*
 * Routes the additional benefits of a bundle to processors chosen by entity type. Applying to a
 * player, logging and applying on the client share one pattern: walk the entries in order, look up
 * the processor with processorOf, and pass the entry on with the caller's arguments.
 * getConfirmation differs in that it stops at the first answer. The plain amounts, merge items and
 * balances of the bundle aren't read here.
 */
#include "economy/rewards/additional_benefit_processors.h"

#include "data/time/backend_time.h"

namespace quarrytide {

AdditionalBenefitProcessors::AdditionalBenefitProcessors(Processors processors)
    : processors(std::move(processors))
{
}

IAdditionalBenefitProcessor* AdditionalBenefitProcessors::processorOf(const AdditionalBenefit& entry) const
{
    // Uses find because the operator[] of a map would insert an empty processor for an unknown
    // type, and can't be called in a const method.
    const auto found = processors.find(entry.entityType);
    return found == processors.end() ? nullptr : found->second.get();
}

void AdditionalBenefitProcessors::applyBenefit(
    const Guid& benefitId, Player& player, const TransactionBenefit& benefit, BackendTime actionTime)
{
    // Entries aren't grouped, so two of the same type call their processor twice, each time with
    // the same benefitId.
    for (const AdditionalBenefit& entry : benefit.additionalBenefits)
        if (auto* processor = processorOf(entry)) processor->applyBenefit(benefitId, player, entry, actionTime);
}

void AdditionalBenefitProcessors::logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    for (const AdditionalBenefit& entry : benefit.additionalBenefits)
        if (auto* processor = processorOf(entry))
            processor->logBenefitToAnalytics(analyticsType, entry, referer, currentEvent, productId, type);
}

void AdditionalBenefitProcessors::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    for (const AdditionalBenefit& entry : benefit.additionalBenefits)
        if (auto* processor = processorOf(entry))
            processor->applyBenefitOnClient(analyticsType, entry, referer, currentEvent, productId, type);
}

std::optional<PaymentConfirmationInfo> AdditionalBenefitProcessors::getConfirmation(const TransactionBenefit& gift)
{
    // The order of the entries decides which confirmation is shown: the first processor that
    // returns one wins, and later entries aren't asked.
    for (const AdditionalBenefit& entry : gift.additionalBenefits)
        if (auto* processor = processorOf(entry))
            if (auto confirmation = processor->getConfirmation(entry)) return confirmation;
    return {};
}

}
