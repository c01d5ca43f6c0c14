#pragma once

#include "board/controllers/i_workers_controller.h"

#include <map>

namespace quarrytide {

struct IWorker;

// Works on the very record that the player record holds. Every change goes through a pending action, which applies it
// to that record and publishes the player record, and that brings the counts up to date.
class MergeWorkersController final : public IWorkersController {
public:
    explicit MergeWorkersController(std::string tableId);

    const std::string& tableId() const override { return ownTableId; }
    Ref<IMergeTableController> mergeTableController() const override { return boardController; }

    Subject<>& onNotEnoughWorkers() override { return workerRefused; }
    Subject<>& onWorkersChange() override { return workersChanged; }
    BehaviorSubject<int>& maxWorkers() override { return teamSize; }
    BehaviorSubject<int>& occupiedWorkers() override { return busyCount; }
    Subject<int64_t>& workerReleased() override { return workFinished; }

    void onPlayerUpdated(const Own<PlayerWorkers>& record) override;
    const Own<PlayerWorkers>& playerWorkers() const override { return workers; }
    void init(const Ref<IMergeTableController>& tableController, const MergeTable& table,
        MergeAnimationsLogic& animationsLogic) override;

    void addEmptyWorker(const Own<TemporaryWorkerInfo>& worker) override;
    bool hasAvailableWorkers() const override { return busyCount.value() < teamSize.value(); }
    void releaseWorker(const Own<MergeCellContent>& content, int64_t timeElapsed, const std::string& tableId) override;
    bool useWorker(MergeGameRunner& runner, const Own<MergeCell>& cell) override;
    void setExtraWorkers(const std::string& id, int amount) override;
    void checkContent() override;
    bool containsContentId(const Own<MergeCellContent>& content) const override;

private:
    bool hasWorkers() const;
    void recount();
    void animateWaitingContents(const MergeTable& table, MergeAnimationsLogic& animationsLogic) const;
    bool takeWorker(const MergeCellContent& content);
    void queueRelease(const Own<IWorker>& worker, int64_t timeElapsed, const std::string& tableId);
    void removeExpiredWorkers();

    std::string ownTableId;
    Ref<IMergeTableController> boardController;
    Own<PlayerWorkers> workers; // There is none until the player record has one or the board has started.
    std::map<std::string, int> extraWorkers;

    Subject<> workerRefused;
    Subject<> workersChanged;
    BehaviorSubject<int> teamSize{0};
    BehaviorSubject<int> busyCount{0};
    Subject<int64_t> workFinished;
};

}
