/*
 * Turns a reward entry into a temporary worker record. The id is drawn anew at each call, so
 * converting the same entry twice gives two different workers.
 */
#include "features/workers/benefit_to_worker_extension.h"

#include "economy/records/transaction_benefit.h"
#include "engine/core/random.h"
#include "features/records/player_workers.h"

namespace quarrytide {

Own<TemporaryWorkerInfo> BenefitToWorkerExtension::getAddedWorker(const AdditionalBenefit& benefit)
{
    if (!benefit.isCorrectType(EntityType::TemporaryWorker)) return {};
    const auto worker = make<TemporaryWorkerInfo>();
    worker->workerType = WorkerType::Temporary;
    worker->workerId = newGuid();
    worker->workerAddedTime = BackendTime::Now();
    worker->workerDuration = benefit.amount;
    return worker;
}

}
