/*
 * Saves the prize together with a gift version and credits it through the benefit processor.
 */
#include "events/spare/weekend_tournament_reward_action.h"

#include "economy/rewards/transaction_benefit_processor.h"
#include "economy/spare/benefit_processor_versions.h"

namespace quarrytide {

void WeekendTournamentRewardAction::fields(Fields& f)
{
    f("gift", gift);
    BenefitProcessorVersions::appendGiftVersion(f);
}

void WeekendTournamentRewardAction::updatePlayer(Player& player)
{
    // The action hands on its own id and actionTime instead of making new ones here.
    TransactionBenefitProcessor::Instance().applyBenefit(id, player, gift, actionTime);
}

}
