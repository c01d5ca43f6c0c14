#pragma once

#include "runtime/app/manager.h"
#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject.h"
#include "shop/daily_objectives/daily_objectives_settlement.h"
#include "shop/daily_objectives/daily_objectives_task_list.h"
#include "shop/daily_objectives/daily_objectives_task_piece_mode.h"
#include "shop/records/daily_objectives_storage.h"

namespace quarrytide {

class MergeGameRunner;
struct InGameEventInfo;
struct MergePlayer;
struct PurchaseReferer;
struct SpritesParameters;

// The objectives of the day: a few tasks drawn at random, and a main task that asks for all the others. The main task
// pays the prize of the objectives' level and raises that level. Both worlds work on the same list.
//
// Nothing here watches the clock: the board and the pop-up ask whether a new day is due. An answer of the backend
// replaces the day's records, so look a record up again after a wait.
class DailyObjectivesManager final : public Manager<DailyObjectivesManager> {
public:
    using TaskInfo = Own<DailyObjectivesTaskInfo>;

    static constexpr int MAX_LEVEL = 5; // The number of levels. They count from 0.
    static constexpr int64_t NOTIFY_BEFORE_ENDTIME = 3'600'000; // ms

    // Set by the board's feature.
    std::string currentTableId;
    Ref<MergeGameRunner> gameRunner;

    BehaviorSubjectRepeat<std::vector<std::string>> activeTasksIds; // The tasks that aren't completed yet.
    BehaviorSubject<int> taskCompleted{0};
    Subject<> onDailyObjectivesChanged; // After each save, and when the record brings another storage.

    void init() override;

    // ---- Activation ----

    static bool isFeatureEnabled();
    bool canDailyObjectivesActive() const;
    bool isDailyObjectivesActive() const { return canDailyObjectivesActive() && isDailyObjectivesActivated; }
    void tryActiveFirstTasks(); // The tutorial starts the first day with it.

    // ---- The day ----

    bool tryReInitTaskWithSave(); // Settles the day and starts a new one, if one is due. True when it did.
    void initNewDailyTasks(bool shouldAddLevel);
    bool canRefreshTasks() const { return dailyObjectivesTasksInfo().empty() || isTimeUp(); }
    bool isTimeUp() const { return BackendTime::Now() > getTimeToRefresh(); }
    BackendTime getTimeToRefresh() const { return dailyObjectivesStorage->timeToRefresh; }
    int getHoursRemaining() const;

    // ---- Tasks and their records. What doesn't exist is answered with none. ----

    static const std::vector<DailyObjectivesTask>& dailyObjectivesTasksList()
    {
        return DailyObjectivesTaskList::tasks();
    }
    static const DailyObjectivesTask* getTaskById(const std::string& taskId);
    static bool isMainTask(const std::string& taskId);
    const std::vector<TaskInfo>& dailyObjectivesTasksInfo() const
    {
        return dailyObjectivesStorage->dailyObjectivesTasks;
    }
    TaskInfo getTaskInfoById(const std::string& taskId) const;
    TaskInfo getTaskInfoByAction(TaskSpecialization actionType) const;
    static DailyObjectivesTaskPieceMode getStateForTask(const DailyObjectivesTask& task, const TaskInfo& taskInfo);

    int getTotalTaskQuantity() const; // The main task is included.
    static bool isRewardCanClaim(const TaskInfo& taskInfo);
    bool hasTaskToClaim() const;
    // These two hold for all regular tasks, and only until the main task has followed.
    bool isAllTaskCompleted() const;
    bool isAllTaskClaimed() const;
    bool isMainTaskClaimed() const;
    int getCompletedTaskCount() const;
    void updateCompletedTaskCount() { taskCompleted.setValue(getCompletedTaskCount()); }
    int getTaskProgress(); // Counts anew. The main task counts as soon as all others are completed.

    // ---- Progress. Only tryCompleteTask() saves by itself. ----

    void tryCompleteTask(TaskSpecialization actionType, int amount);
    static void completeTask(const TaskInfo& taskInfo);
    bool tryCompleteMainTask() const; // It is completed once all others are claimed.
    void addLevel(); // After the last level comes the first.
    void saveTaskOnBackend();

    // ---- Rewards ----

    int getCurrentLevel() const { return dailyObjectivesStorage->level; }
    std::optional<TransactionBenefit> getTaskRewardById(const std::string& taskId) const;
    TransactionBenefit getLevelReward() const;
    static const SpritesParameters* getLevelPrizeSprite(int level);
    static PurchaseReferer getPurchaseReferer();
    static Own<InGameEventInfo> getInGameEventInfo();

    // ---- What a past day owes. Whoever takes a part pays it in the same frame. ----

    bool hasSavedReward() const { return settlement.previousTasksBenefit || settlement.previousLevelRewardBenefit; }
    std::optional<TransactionBenefit> takePreviousTasksBenefit() { return take(settlement.previousTasksBenefit); }
    std::optional<TransactionBenefit> takePreviousLevelRewardBenefit()
    {
        return take(settlement.previousLevelRewardBenefit);
    }
    int previousLevelSaved() const { return settlement.previousLevelSaved; }
    void clearSavedReward();

    // ---- For the developer's console. Each saves. ----

    void testCompleteAllTask();
    void testAddAllTask();
    void testAddTask(const DailyObjectivesTask& task);
    void testRemoveLevel();
    void testResetLevel();

private:
    void onPlayerUpdated(const MergePlayer& player);
    void updateActiveTaskIds();

    bool savePreviousDayReward(); // True when the day has earned the next level.
    TransactionBenefit getAllRewardFromTasks() const;
    std::optional<TransactionBenefit> take(std::optional<TransactionBenefit>& part);

    void beginEmptyDay();
    void addMainTask() { addTask(dailyObjectivesTasksList().front()); }
    void addUniqueTasks(int count, DailyObjectivesTaskLevel level);
    void addTask(const DailyObjectivesTask& task);
    void scheduleNotification() const;

    Own<DailyObjectivesStorage> dailyObjectivesStorage = make<DailyObjectivesStorage>();
    bool isDailyObjectivesActivated = false;
    DailyObjectivesSettlement settlement;
};

}
