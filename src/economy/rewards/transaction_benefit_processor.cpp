/*
 * Passes each operation on to a fixed list of processors, each of which picks its own parts out of
 * the bundle. The list is built once in the constructor, and its order decides both the order of
 * crediting and which processor answers first for a result window. Rewards that the client pays
 * end with a send of the buffered actions, while the step for a pending action only changes the
 * player record.
 */
#include "economy/rewards/transaction_benefit_processor.h"

#include "backend/player/api_pending_actions.h"
#include "economy/energy/energy_benefit_processor.h"
#include "economy/experience/experience_benefit_processor.h"
#include "economy/experience/extra_islands_benefit_processor.h"
#include "economy/rewards/additional_benefit_processors.h"
#include "economy/rewards/coins_benefit_processor.h"
#include "economy/rewards/crystals_benefit_processor.h"
#include "economy/rewards/merge_items_benefit_processor.h"
#include "features/workers/worker_benefit_processor.h"

namespace quarrytide {

TransactionBenefitProcessor::TransactionBenefitProcessor()
    : benefitProcessors{
          make<CrystalsBenefitProcessor>(),
          make<CoinsBenefitProcessor>(),
          make<MergeItemsBenefitProcessor>(),
          make<AdditionalBenefitProcessors>(AdditionalBenefitProcessors::Processors{
              {EntityType::Energy, make<EnergyBenefitProcessor>()},
              {EntityType::UnlimitedEnergy, make<EnergyBenefitProcessor>()},
              {EntityType::TemporaryWorker, make<WorkerBenefitProcessor>()},
              {EntityType::Experience, make<ExperienceBenefitProcessor>()},
              {EntityType::ExtraIsland, make<ExtraIslandsBenefitProcessor>()},
          }),
      }
{
}

// Rewards given this way are reported as standalone and earned. A caller that needs another
// analytics type calls applyBenefitOnClient itself.
void TransactionBenefitProcessor::give(const TransactionBenefit& benefit, RefererCategory referer,
    const Own<InGameEventInfo>& currentEvent, const std::string& productId)
{
    Instance().applyBenefitOnClient(
        GameEconomyAnalyticsType::Standalone, benefit, referer, currentEvent, productId, GameEconomyType::Earned);
}

void TransactionBenefitProcessor::applyBenefit(
    const Guid& benefitId, Player& player, const TransactionBenefit& benefit, BackendTime actionTime)
{
    for (const auto& processor : benefitProcessors) processor->applyBenefit(benefitId, player, benefit, actionTime);
}

void TransactionBenefitProcessor::logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    for (const auto& processor : benefitProcessors)
        processor->logBenefitToAnalytics(analyticsType, benefit, referer, currentEvent, productId, type);
}

void TransactionBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType analyticsType,
    const TransactionBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    for (const auto& processor : benefitProcessors)
        processor->applyBenefitOnClient(analyticsType, benefit, referer, currentEvent, productId, type);
    // The items processor has made this call already, but the additional benefits come after it in
    // the list. The last call covers what they have queued.
    ApiPendingActions::sendFromBuffer();
}

std::optional<PaymentConfirmationInfo> TransactionBenefitProcessor::getConfirmation(const TransactionBenefit& gift)
{
    // The first processor that answers ends the search, so a bundle of coins and items still gets
    // one window.
    for (const auto& processor : benefitProcessors) {
        auto confirmation = processor->getConfirmation(gift);
        if (!confirmation) continue;
        // A processor may answer with an empty confirmation, as confirmationIf does. The whole
        // bundle is filled in here, not just the part that the answering processor handles.
        confirmation->transactionBenefit = gift;
        return confirmation;
    }
    return {};
}

}
