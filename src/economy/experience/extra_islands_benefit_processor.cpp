/*
 * Opens an extra island when a gift of that type is applied on the client, and ignores other
 * types. The gift's parentId selects the table and its extraInfo names the lock to open. Reporting
 * the purchase is a separate call, logBenefitToAnalytics(), while applyBenefit() just logs an
 * exception for such a gift.
 */
#include "economy/experience/extra_islands_benefit_processor.h"

#include "economy/experience/experience_lock_manager.h"
#include "engine/core/log.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

bool ExtraIslandsBenefitProcessor::isCorrectType(const AdditionalBenefit& benefit)
{
    return benefit.isCorrectType(EntityType::ExtraIsland);
}

void ExtraIslandsBenefitProcessor::applyBenefit(const Guid&, Player&, const AdditionalBenefit& benefit, BackendTime)
{
    if (isCorrectType(benefit))
        logException("ExtraIslandsBenefitProcessor must use applyBenefitOnClient or backend processing");
}

void ExtraIslandsBenefitProcessor::logBenefitToAnalytics(GameEconomyAnalyticsType, const AdditionalBenefit& benefit,
    RefererCategory, const Own<InGameEventInfo>&, const std::string&, GameEconomyType)
{
    if (isCorrectType(benefit))
        AnalyticsManager::Instance().logExtraIslandAction(
            AnalyticsManager::ExtraIslandAction::BuyOutFinished, benefit.extraInfo);
}

void ExtraIslandsBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType, const AdditionalBenefit& benefit,
    RefererCategory, const Own<InGameEventInfo>&, const std::string&, GameEconomyType)
{
    if (!isCorrectType(benefit)) return;
    // Nothing opens if the table has no lock controller yet. unlock() refuses an island that is
    // already open, so applying the gift twice does not open it again.
    if (const auto locks = ExperienceLockManager::Instance().tryGetExperienceLockController(benefit.parentId))
        locks->unlock(benefit.extraInfo);
}

std::optional<PaymentConfirmationInfo> ExtraIslandsBenefitProcessor::getConfirmation(const AdditionalBenefit& gift)
{
    return confirmationIf(isCorrectType(gift));
}

}
