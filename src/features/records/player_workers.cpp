/*
 * Looks up and changes the workers of one table. The two kinds are kept differently: a permanent
 * worker is listed only while it is busy, whereas a temporary one stays listed and is free when
 * its content id is empty. Counting, finding a free worker and releasing one therefore take a
 * separate path for each kind.
 */
#include "features/records/player_workers.h"

#include "data/records/record_lists.h"

namespace quarrytide {

void PlayerWorkers::removeWorker(const BusyWorkerInfo& worker)
{
    const Guid contentId = worker.contentId; // the worker may be one of the list
    std::erase_if(busyWorkers, [&](const auto& busy) { return busy->contentId == contentId; });
}

void PlayerWorkers::removeWorker(const TemporaryWorkerInfo& worker)
{
    // Copied first, because the erasure may destroy or move the very worker that was passed in.
    const Guid workerId = worker.workerId;
    std::erase_if(temporaryWorkers, [&](const auto& added) { return added->workerId == workerId; });
}

bool PlayerWorkers::containsId(const Guid& contentId, WorkerType type) const
{
    return static_cast<bool>(getWorkerByContentId(contentId, type));
}

Own<IWorker> PlayerWorkers::getWorkerByContentId(const Guid& contentId, WorkerType type) const
{
    if (type == WorkerType::Permanent) return findRecord(busyWorkers, &BusyWorkerInfo::contentId, contentId);
    // Free temporary workers have an empty content id, so a search for the empty id finds one of
    // them.
    return findRecord(temporaryWorkers, &TemporaryWorkerInfo::contentId, contentId);
}

Own<IWorker> PlayerWorkers::getAnyWorkerByContentId(const Guid& contentId) const
{
    const Own<IWorker> permanent = getWorkerByContentId(contentId, WorkerType::Permanent);
    return permanent ? permanent : getWorkerByContentId(contentId, WorkerType::Temporary);
}

Own<TemporaryWorkerInfo> PlayerWorkers::getAddedWorkerByItsOwnId(const Guid& workerId, WorkerType type) const
{
    if (type != WorkerType::Temporary) return {};
    return findRecord(temporaryWorkers, &TemporaryWorkerInfo::workerId, workerId);
}

int PlayerWorkers::getBusyWorkersCountByType(WorkerType type) const
{
    // The size is enough here, because free permanent workers have no entry.
    if (type == WorkerType::Permanent) return static_cast<int>(busyWorkers.size());
    if (type != WorkerType::Temporary) return 0;
    return static_cast<int>(
        std::ranges::count_if(temporaryWorkers, [](const auto& added) { return !added->isEmpty(); }));
}

bool PlayerWorkers::containsWorkerOfType(const Guid&, WorkerType type) const
{
    // The content id plays no part. With 1 extra worker the limit is 3, so 2 busy workers leave
    // one free and 3 leave none.
    if (type == WorkerType::Permanent)
        return getBusyWorkersCountByType(type) < extraWorkerCount + OWN_PERMANENT_WORKERS;
    return static_cast<bool>(getFirstEmptyAddedWorker(type));
}

Own<TemporaryWorkerInfo> PlayerWorkers::getFirstEmptyAddedWorker(WorkerType type) const
{
    if (type != WorkerType::Temporary) return {};
    // Matches on the result of isEmpty rather than on a stored field, and takes the first free
    // worker in the list.
    return findRecord(temporaryWorkers, &TemporaryWorkerInfo::isEmpty, true);
}

void PlayerWorkers::useAddedWorker(const TemporaryWorkerInfo& worker)
{
    // Only the content id is taken over, so the hire time and duration in the record stay as they
    // are. An unknown worker id changes nothing.
    if (const auto added = getAddedWorkerByItsOwnId(worker.workerId, WorkerType::Temporary))
        added->contentId = worker.contentId;
}

void PlayerWorkers::releaseAddedWorker(const TemporaryWorkerInfo& worker)
{
    // An empty id marks the worker as free again; its entry stays until removeWorker takes it out.
    if (const auto added = getAddedWorkerByItsOwnId(worker.workerId, WorkerType::Temporary)) added->contentId = {};
}

void PlayerWorkers::fields(Fields& f)
{
    f("tableId", tableId);
    f("busyWorkers", busyWorkers);
    f("temporaryWorkers", temporaryWorkers);
    f("workersElapsedSecondsTotal", workersElapsedSecondsTotal);
}

}
