#pragma once

#include "board/controllers/i_controllers_feature.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"

namespace quarrytide {

class IMergeTableController;
class MergeAnimationsLogic;
class MergeGameRunner;
struct MergeCell;
struct MergeCellContent;
struct MergeTable;
struct PlayerWorkers;
struct TemporaryWorkerInfo;

// The team of workers of one table: two permanent ones, those that other features grant, and temporary ones that leave
// when their time is over and their work is done. The counts are current again when any call here returns.
class IWorkersController : public IControllersFeature {
public:
    virtual const std::string& tableId() const = 0;
    virtual Ref<IMergeTableController> mergeTableController() const = 0; // None until the table's board has started.

    // Fires each time a worker was asked for and none was given.
    virtual Subject<>& onNotEnoughWorkers() = 0;
    // Fires after a worker was taken, and after releaseWorker() gave one back.
    virtual Subject<>& onWorkersChange() = 0;
    virtual BehaviorSubject<int>& maxWorkers() = 0;
    virtual BehaviorSubject<int>& occupiedWorkers() = 0;
    // Delivers the milliseconds that a released worker has worked.
    virtual Subject<int64_t>& workerReleased() = 0;

    virtual void onPlayerUpdated(const Own<PlayerWorkers>& record) = 0;
    virtual const Own<PlayerWorkers>& playerWorkers() const = 0;
    // Binds the team to the running board, at each start of the table's game.
    virtual void init(const Ref<IMergeTableController>& tableController, const MergeTable& table,
        MergeAnimationsLogic& animationsLogic) = 0;

    // Adds a temporary worker that was bought or given.
    virtual void addEmptyWorker(const Own<TemporaryWorkerInfo>& worker) = 0;
    virtual bool hasAvailableWorkers() const = 0;
    // Gives back the content's worker, who has worked for that many milliseconds.
    virtual void releaseWorker(
        const Own<MergeCellContent>& content, int64_t timeElapsed, const std::string& tableId) = 0;
    // Takes a worker for the cell's content, a permanent one first. When none is free the player is told so.
    virtual bool useWorker(MergeGameRunner& runner, const Own<MergeCell>& cell) = 0;
    // Sets how many permanent workers the feature with this key grants.
    virtual void setExtraWorkers(const std::string& id, int amount) = 0;
    // Gives back the workers whose content no longer needs them on the board as it was last saved.
    virtual void checkContent() = 0;
    virtual bool containsContentId(const Own<MergeCellContent>& content) const = 0;
};

}
