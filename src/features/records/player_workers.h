#pragma once

#include "data/json/json_support.h"
#include "data/time/backend_time.h"

namespace quarrytide {

enum class WorkerType { Permanent = 0, Temporary = 1 };

struct IWorker : JSONSupport {
    Guid contentId; // The content that the worker works on. The id is empty while the worker is free.
    WorkerType workerType = WorkerType::Permanent;
};

struct BusyWorkerInfo : IWorker {
    void fields(Fields& f) override
    {
        f("contentId", contentId);
        f("workerType", workerType);
    }
};

struct TemporaryWorkerInfo : IWorker {
    Guid workerId;
    BackendTime workerAddedTime;
    int64_t workerDuration = 0; // milliseconds

    bool isEmpty() const { return contentId.isEmpty(); }
    void fields(Fields& f) override
    {
        f("contentId", contentId);
        f("workerId", workerId);
        f("workerAddedTime", workerAddedTime);
        f("workerDuration", workerDuration);
        f("workerType", workerType);
    }
};

// The workers of one table: the permanent ones that are busy, and every temporary one, free or busy.
struct PlayerWorkers : JSONSupport {
    static constexpr int OWN_PERMANENT_WORKERS = 2;

    std::string tableId;
    std::vector<Own<BusyWorkerInfo>> busyWorkers;
    std::vector<Own<TemporaryWorkerInfo>> temporaryWorkers;
    int64_t workersElapsedSecondsTotal = 0; // the backend counts it
    int extraWorkerCount = 0; // permanent workers granted for now; never stored

    void addNewWorker(Own<BusyWorkerInfo> worker) { busyWorkers.push_back(std::move(worker)); }
    void addNewWorker(Own<TemporaryWorkerInfo> worker) { temporaryWorkers.push_back(std::move(worker)); }
    void removeWorker(const BusyWorkerInfo& worker); // Removes all busy workers with the same content id.
    void removeWorker(const TemporaryWorkerInfo& worker); // Removes all temporary workers with the same worker id.

    bool containsId(const Guid& contentId, WorkerType type) const;
    Own<IWorker> getWorkerByContentId(const Guid& contentId, WorkerType type) const;
    Own<IWorker> getAnyWorkerByContentId(const Guid& contentId) const; // A permanent worker is preferred.
    Own<TemporaryWorkerInfo> getAddedWorkerByItsOwnId(const Guid& workerId, WorkerType type) const;
    int getBusyWorkersCountByType(WorkerType type) const;
    bool containsWorkerOfType(const Guid& contentId, WorkerType type) const; // whether one of that type is free
    Own<TemporaryWorkerInfo> getFirstEmptyAddedWorker(WorkerType type) const;
    void useAddedWorker(const TemporaryWorkerInfo& worker);
    void releaseAddedWorker(const TemporaryWorkerInfo& worker);

    void fields(Fields& f) override;
};

}
