/*
 * Routes energy rewards to the controller of the table that the benefit's parentId names.
 * applyBenefit() works on a player record, applyBenefitOnClient() changes the controller directly,
 * and logging is a separate call. Where a table has no controller, both ways of crediting do
 * nothing.
 */
#include "economy/energy/energy_benefit_processor.h"

#include "backend/player/api.h"
#include "economy/energy/energy_manager.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

bool EnergyBenefitProcessor::isCorrectType(const AdditionalBenefit& benefit)
{
    return benefit.isCorrectType(EntityType::Energy) || benefit.isCorrectType(EntityType::UnlimitedEnergy);
}

void EnergyBenefitProcessor::applyBenefit(const Guid&, Player& player, const AdditionalBenefit& benefit, BackendTime)
{
    // An action that still waits is replayed on each fresh record. The controller must book its energy only once.
    if (&player != Api::Instance().currentPlayer().get()) return;
    // The type isn't checked here. The benefit goes to the controller whole, and the caller must
    // have chosen this processor by type.
    if (const auto energy = EnergyManager::Instance().tryGetEnergyController(benefit.parentId))
        energy->applyEnergyBenefit(benefit);
}

void EnergyBenefitProcessor::logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType,
    const AdditionalBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    // Both kinds are logged under the Energy currency, with the plain amount of the benefit.
    if (isCorrectType(benefit))
        AnalyticsManager::Instance().logGameEconomyEvent(analyticsType, type, PaymentCurrency::Energy, benefit.amount,
            referer, currentEvent, productId, benefit.parentId);
}

void EnergyBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const AdditionalBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType)
{
    const auto energy = EnergyManager::Instance().tryGetEnergyController(benefit.parentId);
    if (!energy) return;
    if (benefit.isCorrectType(EntityType::Energy))
        energy->addEnergy(analyticsType, benefit.amount, referer, currentEvent, productId);
    // Unlimited energy passes only its amount, so the referer, event and product don't reach the
    // controller on this path.
    if (benefit.isCorrectType(EntityType::UnlimitedEnergy)) energy->addUnlimitedEnergy(benefit.amount);
}

std::optional<PaymentConfirmationInfo> EnergyBenefitProcessor::getConfirmation(const AdditionalBenefit& gift)
{
    return confirmationIf(isCorrectType(gift));
}

}
