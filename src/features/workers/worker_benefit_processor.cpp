/*
 * Credits a temporary worker from a reward entry on the client and reports it to analytics. The
 * entry is turned into a worker record, which goes to the workers controller of the table that
 * parentId names. Entries of other types have no effect here.
 */
#include "features/workers/worker_benefit_processor.h"

#include "board/controllers/i_workers_controller.h"
#include "engine/core/log.h"
#include "features/workers/benefit_to_worker_extension.h"
#include "features/workers/workers_manager.h"
#include "services/analytics/analytics_manager.h"

namespace quarrytide {

bool WorkerBenefitProcessor::isCorrectType(const AdditionalBenefit& benefit)
{
    return benefit.isCorrectType(EntityType::TemporaryWorker);
}

void WorkerBenefitProcessor::applyBenefit(const Guid&, Player&, const AdditionalBenefit& benefit, BackendTime)
{
    // Only an entry of the right type is reported as a mistake; others are passed over silently.
    if (isCorrectType(benefit))
        logException("WorkerBenefitProcessor must use applyBenefitOnClient or backend processing");
}

void WorkerBenefitProcessor::logBenefitToAnalytics(GameEconomyAnalyticsType analyticsType,
    const AdditionalBenefit& benefit, RefererCategory referer, const Own<InGameEventInfo>& currentEvent,
    const std::string& productId, GameEconomyType type)
{
    if (!isCorrectType(benefit)) return;
    // The logged amount is the lifetime, not a number of workers: one worker for an hour counts as
    // 3,600,000.
    AnalyticsManager::Instance().logGameEconomyEvent(analyticsType, type, PaymentCurrency::TemporaryWorker,
        benefit.amount, referer, currentEvent, productId, benefit.parentId);
}

void WorkerBenefitProcessor::applyBenefitOnClient(GameEconomyAnalyticsType, const AdditionalBenefit& benefit,
    RefererCategory, const Own<InGameEventInfo>&, const std::string&, GameEconomyType)
{
    // The type is tested inside getAddedWorker, which gives none for other entries, so no
    // controller is created for them.
    if (const auto worker = BenefitToWorkerExtension::getAddedWorker(benefit))
        WorkersManager::Instance().getOrCreateWorkerController(benefit.parentId)->addEmptyWorker(worker);
}

std::optional<PaymentConfirmationInfo> WorkerBenefitProcessor::getConfirmation(const AdditionalBenefit& gift)
{
    return confirmationIf(isCorrectType(gift));
}

}
