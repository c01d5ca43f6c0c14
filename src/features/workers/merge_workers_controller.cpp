/*
 * Assigns a table's workers to the contents they work on, gives them back, and keeps the counts of
 * busy workers and of the whole team. The binding to the board in init has to come before workers
 * are taken or released, because the board's features tell whether the table has workers at all.
 * Changes go out as pending actions on the shared record, and onPlayerUpdated takes the record
 * over and recounts. Expired temporary workers are removed on a move and on a release, while
 * checkContent frees workers whose content no longer needs them.
 */
#include "features/workers/merge_workers_controller.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/records/record_lists.h"
#include "features/records/workers_actions.h"
#include "features/workers/worker_feedback.h"
#include "features/workers/workers_manager.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {
bool needsItsWorker(const Own<MergeCellContent>& content)
{
    return MergeRules::isWorkerItem(content->item) || MergeRules::isBuildingNotConstructed(content);
}

// The workers who are at work, the permanent ones first and at most one for each content.
std::vector<Own<IWorker>> workersAtWork(const PlayerWorkers& workers)
{
    std::vector<Own<IWorker>> atWork;
    const auto add = [&](const Own<IWorker>& worker) {
        // In checkContent a content strikes out only one entry. A second entry for it would be
        // left over and its worker released in the middle of the work.
        if (!findRecord(atWork, &IWorker::contentId, worker->contentId)) atWork.push_back(worker);
    };
    for (const auto& worker : workers.busyWorkers) add(worker);
    for (const auto& worker : workers.temporaryWorkers)
        if (!worker->isEmpty()) add(worker);
    return atWork;
}
}

MergeWorkersController::MergeWorkersController(std::string tableId)
    : ownTableId(std::move(tableId))
{
}

bool MergeWorkersController::hasWorkers() const
{
    return boardController->features().hasWorkers;
}

// ---- Binding and counting -----------------------------------------------------------------------------------------

void MergeWorkersController::init(
    const Ref<IMergeTableController>& tableController, const MergeTable& table, MergeAnimationsLogic& animationsLogic)
{
    // A repeated init with the same table controller must not subscribe again, or one move would
    // run the removal several times.
    if (std::exchange(boardController, tableController) != tableController)
        tableController->moveOnTable().subscribe(&MergeApi::ManagersContext(), [this] { removeExpiredWorkers(); });
    if (workers) {
        animateWaitingContents(table, animationsLogic);
    } else {
        workers = make<PlayerWorkers>(); // The table's first action puts its workers into the player record.
        workers->tableId = ownTableId;
    }
    recount();
}

void MergeWorkersController::animateWaitingContents(
    const MergeTable& table, MergeAnimationsLogic& animationsLogic) const
{
    for (const auto& [point, cell] : table.cells) {
        const Own<MergeCellContent> content = cell->content();
        if (!content || boardController->mergeRules()->isBlockedContent(cell)) continue;
        // The tag is set in useWorker and cleared in releaseWorker, so content with a worker on it
        // doesn't play the waiting animation.
        const bool isWaiting = content->remainingItems > 0 && content->tag != MergeCellContentTag::WorkerAssigned;
        if (isWaiting && MergeRules::isWorkerItem(content->item)) animationsLogic.playAllIdleAnimations(content);
    }
}

void MergeWorkersController::onPlayerUpdated(const Own<PlayerWorkers>& record)
{
    workers = record;
    recount();
}

void MergeWorkersController::setExtraWorkers(const std::string& id, int amount)
{
    // The amount replaces the former one of this id, so 0 takes its workers back. Before there is
    // a record the amounts just wait here, and the recount in init or onPlayerUpdated picks them
    // up.
    extraWorkers[id] = amount;
    if (workers) recount();
}

// Needs a record. The extra workers are summed from zero, so repeated calls don't pile up: amounts
// of 1 and 2 under two ids give 3, and with one temporary worker the team is 4 above the permanent
// maximum. Temporary workers count for the team whether they are busy or not.
void MergeWorkersController::recount()
{
    workers->extraWorkerCount = 0;
    for (const auto& [id, amount] : extraWorkers) workers->extraWorkerCount += amount;
    teamSize.setValue(WorkersManager::MAX_PERMANENT_WORKERS_COUNT + workers->extraWorkerCount
        + static_cast<int>(workers->temporaryWorkers.size()));
    busyCount.setValue(workers->getBusyWorkersCountByType(WorkerType::Permanent)
        + workers->getBusyWorkersCountByType(WorkerType::Temporary));
}

bool MergeWorkersController::containsContentId(const Own<MergeCellContent>& content) const
{
    return workers && workers->getAnyWorkerByContentId(content->id);
}

// ---- Taking a worker ----------------------------------------------------------------------------------------------

bool MergeWorkersController::useWorker(MergeGameRunner& runner, const Own<MergeCell>& cell)
{
    const Own<MergeCellContent> content = cell->content();
    if (!hasWorkers() || !takeWorker(*content)) {
        workerRefused.emit();
        WorkerFeedback::showRefusal(runner, cell);
        return false;
    }
    // The tag is set only once a worker has been taken. After a refusal the content is unchanged.
    content->tag = MergeCellContentTag::WorkerAssigned;
    workersChanged.emit();
    WorkerFeedback::showStartOfWork(runner, *content);
    return true;
}

bool MergeWorkersController::takeWorker(const MergeCellContent& content)
{
    if (workers->containsWorkerOfType(content.id, WorkerType::Permanent)) {
        if (workers->containsId(content.id, WorkerType::Permanent)) return false;
        const auto worker = make<BusyWorkerInfo>();
        worker->contentId = content.id;
        ApiPendingActions::addAction(make<UseWorkerAction>(ownTableId, worker));
        return true;
    }
    // A temporary worker already has a record, which is tied to the content here. For a permanent
    // one a new record is made above.
    const auto worker = workers->getFirstEmptyAddedWorker(WorkerType::Temporary);
    if (!worker) return false;
    worker->contentId = content.id;
    ApiPendingActions::addAction(make<UseTemporaryWorkerAction>(ownTableId, worker));
    return true;
}

// ---- Giving a worker back -----------------------------------------------------------------------------------------

void MergeWorkersController::releaseWorker(
    const Own<MergeCellContent>& content, int64_t timeElapsed, const std::string& tableId)
{
    if (!hasWorkers()) return;
    if (const auto worker = workers->getAnyWorkerByContentId(content->id)) {
        content->tag = MergeCellContentTag::None;
        queueRelease(worker, timeElapsed, tableId);
        workFinished.emit(timeElapsed);
        workersChanged.emit();
    }
    // The worker just released may be a temporary one whose time ran out during the work, and it
    // can go now that it is free.
    removeExpiredWorkers();
}

// Starts with everyone at work, strikes out those whose content still needs them and releases the
// rest. With workers on A, B and C, where A is unfinished, B is done and C has left the board, B
// and C are released. Content in fog or blocked doesn't hold its worker.
void MergeWorkersController::checkContent()
{
    if (!hasWorkers() || !BackendTime::isTimeValid()) return;
    std::vector<Own<IWorker>> idle = workersAtWork(*workers);
    if (idle.empty()) return;
    const MergeRules& rules = *boardController->mergeRules();
    for (const auto& [point, cell] : boardController->lastTable().value()->cells) {
        const Own<MergeCellContent>& content = cell->content();
        if (!content || cell->blockedCellType == BlockedCellType::Fog || rules.isBlockedContent(cell)) continue;
        if (needsItsWorker(content)) removeFirst(idle, &IWorker::contentId, content->id);
    }
    // The list is a separate one, so releasing doesn't disturb the loop. No time is credited, and
    // unlike in releaseWorker no signal is emitted from here.
    for (const Own<IWorker>& worker : idle) queueRelease(worker, 0, ownTableId);
}

// The list that a worker stands in decides how it is released: a stored record without a type reads as permanent.
void MergeWorkersController::queueRelease(const Own<IWorker>& worker, int64_t timeElapsed, const std::string& tableId)
{
    // Whole seconds, rounded down: 1999 milliseconds become 1.
    const int64_t seconds = timeElapsed / 1000;
    if (const auto temporary = as<TemporaryWorkerInfo>(worker))
        ApiPendingActions::addAction(make<ReleaseTemporaryWorkerAction>(tableId, temporary, seconds));
    else
        ApiPendingActions::addAction(make<ReleaseWorkerAction>(tableId, as<BusyWorkerInfo>(worker), seconds));
}

// ---- Temporary workers --------------------------------------------------------------------------------------------

void MergeWorkersController::addEmptyWorker(const Own<TemporaryWorkerInfo>& worker)
{
    if (worker) ApiPendingActions::addAction(make<AddTemporaryWorker>(ownTableId, worker));
}

// A worker whose time is over finishes its work first.
void MergeWorkersController::removeExpiredWorkers()
{
    if (!hasWorkers()) return;
    // The loop runs over a copy, because the action may take the worker out of the record's own
    // list.
    for (const Own<TemporaryWorkerInfo>& worker : std::vector(workers->temporaryWorkers))
        if (worker->isEmpty() && worker->workerAddedTime + worker->workerDuration < BackendTime::Now())
            ApiPendingActions::addAction(make<RemoveTemporaryWorker>(ownTableId, worker));
}

}
