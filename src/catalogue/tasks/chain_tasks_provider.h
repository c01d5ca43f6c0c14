#pragma once

#include "catalogue/tasks/i_chain_tasks_provider.h"
#include "catalogue/tasks/i_task.h"
#include "catalogue/tasks/i_task_package.h"
#include "engine/core/ordered_map.h"
#include "engine/core/random.h"
#include "engine/core/waits.h"

namespace quarrytide {

class GameScene;
class IMergeTableController;
struct MergeMoveResult;
struct MergePlayer;
struct MergePoint;

// What both kinds of task share. The provider follows the stored progress of its package, publishes the current task
// of each open chain, and plans one flow in the world's scene whenever a chain can open or a task can be finished. A
// chain opens, and a task pays, only through the tap on its card; otherwise the next move offers it again.
//
// Every save comes back at once as a player update, in the middle of whatever saved.
class ChainTasksProvider : public IChainTasksProvider {
public:
    void init(Ref<ISubjectContext> context, Ref<ITaskController> taskController) override;
    IBehaviorSubjectReadonly<TaskList> activeTasks() const override { return active; }
    Own<PlayerChainTasks> playerChainTasks() const override { return playerTasks; }
    const ITaskPackage& tasksPackage() const override { return package; }
    void completeTaskInChain(int chainId) override;

protected:
    // At most `routeSlots` flows of this provider run or wait in the scene's queue.
    ChainTasksProvider(const ITaskPackage& package, std::string routeId, size_t routeSlots);

    virtual Own<ITask> createNewTask(const Own<IChainTaskInfo>& info) = 0;
    virtual void onMove(const MergeMoveResult& move) = 0;
    virtual void onActiveTasksChanged() { }
    virtual bool isRequiredGroupOnBoard(const ITaskChain& chain) const = 0;
    // Asked before a task is presented. False skips the presentation; true has brought the progress up to date.
    virtual bool prepareToPresent(ITask& task) = 0;

    TaskList cachedTasks() const; // A copy, since a save may change the cache.
    bool checkNewChains() { return !getReadyToUnlockChains().empty(); }
    bool requestTasksRoute(); // False when all slots are taken.
    void save();
    bool isItemViable(MergePoint point) const; // Whether the item at this point counts for tasks.

    Ref<ISubjectContext> context;
    Own<IMergeTableController> tableController;
    Own<PlayerChainTasks> playerTasks;
    bool isRequestWaiting = false; // When it is set, the end of a flow plans another one.

private:
    void onPlayerUpdated(MergePlayer& player);
    void rebuildActiveTasks();
    Own<ITask> getTask(const Own<IChainTaskInfo>& info);
    bool isTaskDone(const ITask& task) const;
    bool isChainFinished(const ITaskChain& chain) const;
    bool isChainActive(const ITaskChain& chain) const;
    bool canUnlockChain(const ITaskChain& chain) const;
    std::vector<Own<ITaskChain>> getReadyToUnlockChains(); // It adds a state for each to the record.
    void unlockChain(int chainId);
    void finishTask(const ITask& task);

    // A flow belongs to the scene in which it was planned. It stops when that scene goes or the player logs out.
    using SceneRef = Ref<GameScene>;
    bool canGoOn(const SceneRef& scene) const;
    Task<> runInSlot(SceneRef scene);
    Task<> showTaskRoutes(SceneRef scene);
    Task<> showChainUnlockRoute(SceneRef scene, Own<ITaskChain> chain);
    Task<> showTaskFinishRoute(SceneRef scene, Own<ITask> task);
    Task<> showTaskUnlockRoute(SceneRef scene, Own<IChainTaskInfo> info);
    Task<bool> present(SceneRef scene, Own<ITask> task, std::function<void()> completeAction);

    const ITaskPackage& package;
    const std::string routeId;
    const size_t routeSlots;
    std::vector<SceneRef> takenSlots; // The scene of each flow that runs or waits.
    Ref<IMergeWorldController> worldController;
    CancellationToken loggedOut;
    BehaviorSubjectRepeat<TaskList> active;
    OrderedMap<std::string, Own<ITask>> tasksCache; // Every live task by its id, from its first use until it is done.
    Guid lastRevision = newGuid();
};

}
