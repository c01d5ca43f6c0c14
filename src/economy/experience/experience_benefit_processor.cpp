/*
 * Credits gifts of experience to the table that the gift names, and ignores gifts of other types.
 * The one entry that changes the player's record is applyBenefitOnClient(), which passes the
 * amount to that table's controller. applyBenefit() and logBenefitToAnalytics() merely log an
 * exception when experience reaches them.
 */
#include "economy/experience/experience_benefit_processor.h"

#include "data/time/backend_time.h"
#include "economy/experience/experience_manager.h"
#include "engine/core/log.h"

namespace quarrytide {

namespace {
constexpr auto experienceMisuse = "ExperienceBenefitProcessor must use applyBenefitOnClient or backend processing";
}

bool ExperienceBenefitProcessor::isCorrectType(const AdditionalBenefit& benefit)
{
    return benefit.isCorrectType(EntityType::Experience);
}

void ExperienceBenefitProcessor::applyBenefit(const Guid&, Player&, const AdditionalBenefit& benefit, BackendTime)
{
    if (isCorrectType(benefit)) logException(experienceMisuse);
}

void ExperienceBenefitProcessor::logBenefitToAnalytics(GameEconomyAnalyticsType, const AdditionalBenefit& benefit,
    RefererCategory, const Own<InGameEventInfo>&, const std::string&, GameEconomyType)
{
    if (isCorrectType(benefit)) logException(experienceMisuse);
}

void ExperienceBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const AdditionalBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string&, GameEconomyType)
{
    if (!isCorrectType(benefit)) return;
    // parentId is the table's id. A table whose controller has not been created yet gets nothing,
    // because the lookup does not create one. addExperience() also logs the gain, with the referer
    // and event given here.
    if (const auto experience = ExperienceManager::Instance().tryGetExperienceController(benefit.parentId))
        experience->addExperience(benefit.amount, referer, analyticsType, currentEvent);
}

std::optional<PaymentConfirmationInfo> ExperienceBenefitProcessor::getConfirmation(const AdditionalBenefit& gift)
{
    return confirmationIf(isCorrectType(gift));
}

}
