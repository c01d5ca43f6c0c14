#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

struct WorkersUtilities {
    // The place of a table's workers in the player record; "main" without a table. The first action on a table makes
    // them, from the single record of old saves.
    static int GetOrCreateMigrationWorker(MergePlayer& player, const std::string& tableId);
    static void replaceWorker(MergePlayer& player, const Own<PlayerWorkers>& workers);
};

// An action that does one thing to a table's workers.
template <class Worker, ActionName name>
struct WorkerAction : MergePendingActionOf<name, "2.0"> {
    std::string tableId;
    Own<Worker> workerInfo;

    WorkerAction(std::string tableId, Own<Worker> workerInfo)
        : tableId(std::move(tableId))
        , workerInfo(std::move(workerInfo))
    {
    }
    void fields(Fields& f) override
    {
        f("tableId", tableId);
        f("workerInfo", workerInfo, Written::ifSet);
    }
    void updatePlayer(MergePlayer& player) final
    {
        const int place = WorkersUtilities::GetOrCreateMigrationWorker(player, tableId);
        if (workerInfo) updateWorkers(*player.playerWorldWorkers[static_cast<size_t>(place)]);
    }
    virtual void updateWorkers(PlayerWorkers& workers) = 0;
};

// One that ends a worker's work.
template <class Worker, ActionName name>
struct WorkerReleaseAction : WorkerAction<Worker, name> {
    int64_t timeElapsed; // how long the worker worked, in seconds

    WorkerReleaseAction(std::string tableId, Own<Worker> workerInfo, int64_t timeElapsed)
        : WorkerAction<Worker, name>(std::move(tableId), std::move(workerInfo))
        , timeElapsed(timeElapsed)
    {
    }
    void fields(Fields& f) override
    {
        WorkerAction<Worker, name>::fields(f);
        f("timeElapsed", timeElapsed);
    }
};

struct UseWorkerAction : WorkerAction<BusyWorkerInfo, "merge.workers.add-worker"> {
    using WorkerAction::WorkerAction;
    void updateWorkers(PlayerWorkers& workers) override { workers.addNewWorker(workerInfo); }
};
struct ReleaseWorkerAction : WorkerReleaseAction<BusyWorkerInfo, "merge.workers.remove-worker"> {
    using WorkerReleaseAction::WorkerReleaseAction;
    void updateWorkers(PlayerWorkers& workers) override { workers.removeWorker(*workerInfo); }
};

// The record gets a copy. Later actions change that worker, and must find it as it was hired when all of them are
// applied again on top of a backend answer.
struct AddTemporaryWorker : WorkerAction<TemporaryWorkerInfo, "merge.workers.add-temporary-worker"> {
    using WorkerAction::WorkerAction;
    void updateWorkers(PlayerWorkers& workers) override
    {
        workers.addNewWorker(make<TemporaryWorkerInfo>(*workerInfo));
    }
};
struct UseTemporaryWorkerAction : WorkerAction<TemporaryWorkerInfo, "merge.workers.use-temporary-worker"> {
    using WorkerAction::WorkerAction;
    void updateWorkers(PlayerWorkers& workers) override { workers.useAddedWorker(*workerInfo); }
};
struct ReleaseTemporaryWorkerAction
    : WorkerReleaseAction<TemporaryWorkerInfo, "merge.workers.release-temporary-worker"> {
    using WorkerReleaseAction::WorkerReleaseAction;
    void updateWorkers(PlayerWorkers& workers) override { workers.releaseAddedWorker(*workerInfo); }
};
// Only free workers are removed, so a new removal replaces every older one that still waits.
struct RemoveTemporaryWorker : WorkerAction<TemporaryWorkerInfo, "merge.workers.remove-temporary-worker"> {
    using WorkerAction::WorkerAction;
    std::optional<std::string> replacementKey() const override { return workerInfo->contentId.toString(); }
    void updateWorkers(PlayerWorkers& workers) override { workers.removeWorker(*workerInfo); }
};

struct ReplaceWorkerAction : MergePendingActionOf<"merge.workers.replace-worker"> {
    Own<PlayerWorkers> workers;

    explicit ReplaceWorkerAction(Own<PlayerWorkers> workers)
        : workers(std::move(workers))
    {
    }
    void fields(Fields& f) override { f("workers", workers); }
    void updatePlayer(MergePlayer& player) override { WorkersUtilities::replaceWorker(player, workers); }
};
struct CreateWorkerMigrationAction : MergePendingActionOf<"merge.workers.create-worker-migration"> {
    std::string tableId;

    explicit CreateWorkerMigrationAction(std::string tableId)
        : tableId(std::move(tableId))
    {
    }
    void fields(Fields& f) override { f("tableId", tableId); }
    void updatePlayer(MergePlayer& player) override { WorkersUtilities::GetOrCreateMigrationWorker(player, tableId); }
};

}
