/*
 * Keeps the day's tasks, the level they pay for and what past days still owe.
 * tryReInitTaskWithSave() leads from one day to the next: savePreviousDayReward() moves unclaimed
 * rewards into the settlement, then initNewDailyTasks() overwrites the old list with a new draw.
 * During the day tryCompleteTask() advances the record of one kind, and saveTaskOnBackend() queues
 * the storage and tells the listeners. A record carries an id, a kind and progress, while
 * requirement and reward are looked up by id in the static task list, so callers must expect that
 * lookup to fail.
 */
#include "shop/daily_objectives/daily_objectives_manager.h"

#include "backend/config/game_features.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/tables/merge_tables_manager.h"
#include "data/time/time_utils.h"
#include "economy/records/currencies.h"
#include "runtime/util/u_random.h"
#include "services/analytics/delta_dna_analytics.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/routes/game_story.h"
#include "shop/daily_objectives/daily_objectives_analytics.h"
#include "shop/records/shop_actions.h"
#include "world/board_view/all_merge_items_rendering.h"

#include <algorithm>
#include <array>
#include <utility>

namespace quarrytide {

namespace {
constexpr auto pushId = NotificationsInfoHolder::PUSH_ID_DAILY_OBJECTIVES;

struct LevelPrize {
    const char* groupId;
    int itemLevel;
};
// The index is the level, so level 0 pays the first row and level 4 the last. MAX_LEVEL fixes the
// size: if it grows without new rows, the added ones have a null groupId, which prizeOfLevel()
// would still hand out.
constexpr LevelPrize levelPrizes[DailyObjectivesManager::MAX_LEVEL] = {
    {"banknotes-item", 3}, {"banknotes-item", 4}, {"gold-item", 3}, {"tape-item", 1}, {"special-chest", 1}};

// Levels come from stored records, so both bounds are checked here, and the callers treat null as
// no prize.
const LevelPrize* prizeOfLevel(int level)
{
    return level >= 0 && level < std::ssize(levelPrizes) ? &levelPrizes[level] : nullptr;
}

int configuredTaskCount(const char* key, int usual)
{
    return RemoteConfig::getInt("dailyObjectives", key, usual);
}

// The pop-up may not have paid an earlier day yet.
void addTo(std::optional<TransactionBenefit>& owed, const TransactionBenefit& reward)
{
    // With nothing owed yet, the reward is merged into an empty benefit. Afterwards the optional
    // always holds a value, which is what hasSavedReward() tests.
    owed = BonusGiftExtensions::mergeBenefits(std::array{owed.value_or(TransactionBenefit()), reward});
}
}

void DailyObjectivesManager::init()
{
    // The guid is what onPlayerUpdated() compares to tell the storage held here from one that the
    // player's record brings.
    dailyObjectivesStorage->storageGuid = newGuid();
    settlement = DailyObjectivesSettlement::load();
    MergeApi::Instance().playerUpdate.subscribe(&MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) {
        if (player) onPlayerUpdated(*player);
    });
}

// ---- Activation ---------------------------------------------------------------------------------------------------

bool DailyObjectivesManager::isFeatureEnabled()
{
    return GameFeatures::dailyObjectivesFeature() == 1;
}

// Worked out anew at each call, so the objectives can turn inactive when the game runner goes
// away, even though isDailyObjectivesActivated stays set.
bool DailyObjectivesManager::canDailyObjectivesActive() const
{
    return gameRunner && isFeatureEnabled()
        && gameRunner->currentPlayerLevel() >= GameStory::DAILY_OBJECTIVES_MIN_LEVEL;
}

// The listeners come last, so that the HUD's button finds the objectives active.
void DailyObjectivesManager::onPlayerUpdated(const MergePlayer& player)
{
    if (currentTableId.empty()) return;
    // The loop runs over a copy of the list, because the listeners called at its end may change
    // the player's own list.
    for (const auto& stored : std::vector(player.dailyObjectivesStorage)) {
        if (stored->tableId != currentTableId || stored->storageGuid == dailyObjectivesStorage->storageGuid) continue;
        dailyObjectivesStorage = stored;
        if (!isDailyObjectivesActivated && !dailyObjectivesTasksInfo().empty() && canDailyObjectivesActive()) {
            isDailyObjectivesActivated = true;
            updateActiveTaskIds();
        }
        onDailyObjectivesChanged.emit();
    }
}

// Starts the first day only when no tasks exist. The flag has to be set before
// tryReInitTaskWithSave(), which refuses to work while the objectives aren't activated.
void DailyObjectivesManager::tryActiveFirstTasks()
{
    if (isDailyObjectivesActivated || !canDailyObjectivesActive() || !dailyObjectivesTasksInfo().empty()) return;
    isDailyObjectivesActivated = true;
    clearSavedReward(); // Whatever the device holds stems from progress that was reset since.
    tryReInitTaskWithSave();
}

// ---- The day ------------------------------------------------------------------------------------------------------

int DailyObjectivesManager::getHoursRemaining() const
{
    // The cast cuts off the fraction: with 1 hour 59 minutes left the answer is 1, and in the last
    // hour it is 0.
    return static_cast<int>(getTimeToRefresh().timeSince(BackendTime::Now()) / TimeUtilsMS::hours(1));
}

bool DailyObjectivesManager::tryReInitTaskWithSave()
{
    if (!isDailyObjectivesActivated || !canRefreshTasks()) return false;
    // The settlement is made while the argument is evaluated, before beginEmptyDay() clears the
    // records and the refresh time it reads. Its result decides whether the new day starts one
    // level higher.
    initNewDailyTasks(savePreviousDayReward());
    // A push still pending under this id was scheduled for the day that has just been replaced.
    PushNotificationsManager::cancelNotification(pushId);
    return true;
}

void DailyObjectivesManager::initNewDailyTasks(bool shouldAddLevel)
{
    using enum DailyObjectivesTaskLevel;
    using enum DailyObjectivesAnalyticsEvents;

    // The main task goes in first, so its kind is already taken when the others are drawn. Each
    // later draw also skips the kinds of the earlier ones: a kind drawn as Easy can't return as
    // Medium or Hard. The count is brought up to date before the save, so that listeners don't
    // read yesterday's number.
    beginEmptyDay();
    if (shouldAddLevel) addLevel();
    addMainTask();
    addUniqueTasks(configuredTaskCount("easyTaskCount", 3), Easy);
    addUniqueTasks(configuredTaskCount("mediumTaskCount", 2), Medium);
    addUniqueTasks(configuredTaskCount("hardTaskCount", 1), Hard);
    updateCompletedTaskCount();
    saveTaskOnBackend();

    DailyObjectivesAnalytics::logDailyObjectives(shouldAddLevel ? DailyNextLevel : DailyRefreshed);
    DeltaDnaAnalytics::Instance().logEvent("daily_objectives_refresh", {{"remained_time", getHoursRemaining()}});
}

// Leaves the level and the guid as they are, so the level carries over from day to day. Settle the
// old day first, since its records and its end are lost here.
void DailyObjectivesManager::beginEmptyDay()
{
    dailyObjectivesStorage->dailyObjectivesTasks.clear();
    dailyObjectivesStorage->timeToRefresh = BackendTime::deviceNextDayTime();
    dailyObjectivesStorage->tableId = currentTableId;
}

// A day never has two tasks of one kind. Rows of one kind compete first, so that no kind is likelier than another.
void DailyObjectivesManager::addUniqueTasks(int count, DailyObjectivesTaskLevel level)
{
    RandomSequence random = RandomSequence::seededByClock();
    std::vector<const DailyObjectivesTask*> rows, oneOfEachKind;
    for (const DailyObjectivesTask& task : dailyObjectivesTasksList())
        if (task.level == level && !getTaskInfoByAction(task.actionType)) rows.push_back(&task);

    // After the shuffle the first row of each kind wins. A kind with three rows and a kind with
    // one row both end up with a single entry, and the draw below is then made among kinds.
    URandom::shuffleArray(rows, random);
    for (const DailyObjectivesTask* task : rows)
        if (std::ranges::count(oneOfEachKind, task->actionType, &DailyObjectivesTask::actionType) == 0)
            oneOfEachKind.push_back(task);

    for (const DailyObjectivesTask* task : URandom::getRandomElements(oneOfEachKind, count, random)) addTask(*task);
}

// Doesn't check whether the kind is already in the list. getTaskInfoByAction() finds the first
// match, so a second task of the same kind would get no progress from tryCompleteTask().
void DailyObjectivesManager::addTask(const DailyObjectivesTask& task)
{
    const auto taskInfo = make<DailyObjectivesTaskInfo>();
    taskInfo->taskId = task.taskId();
    taskInfo->actionType = task.actionType;
    dailyObjectivesStorage->dailyObjectivesTasks.push_back(taskInfo);
}

// ---- Tasks and their records --------------------------------------------------------------------------------------

const DailyObjectivesTask* DailyObjectivesManager::getTaskById(const std::string& taskId)
{
    // The result points into the task list itself and isn't a copy. The pop-up relies on that when
    // it compares tasks by address.
    const auto found = std::ranges::find(dailyObjectivesTasksList(), taskId, &DailyObjectivesTask::taskId);
    return found == dailyObjectivesTasksList().end() ? nullptr : &*found;
}

bool DailyObjectivesManager::isMainTask(const std::string& taskId)
{
    const DailyObjectivesTask* task = getTaskById(taskId);
    return task && task->actionType == TaskSpecialization::CompleteAllTask;
}

auto DailyObjectivesManager::getTaskInfoById(const std::string& taskId) const -> TaskInfo
{
    const auto found = std::ranges::find(dailyObjectivesTasksInfo(), taskId, &DailyObjectivesTaskInfo::taskId);
    return found == dailyObjectivesTasksInfo().end() ? nullptr : *found;
}

auto DailyObjectivesManager::getTaskInfoByAction(TaskSpecialization actionType) const -> TaskInfo
{
    const auto found = std::ranges::find(dailyObjectivesTasksInfo(), actionType, &DailyObjectivesTaskInfo::actionType);
    return found == dailyObjectivesTasksInfo().end() ? nullptr : *found;
}

// Progress is tested before the claim. With 5 required, 3 done gives InProgress, or
// InProgressWithSkip if the task can be skipped, and 5 done gives CanClaim until the reward is
// claimed. The record must not be null.
DailyObjectivesTaskPieceMode DailyObjectivesManager::getStateForTask(
    const DailyObjectivesTask& task, const TaskInfo& taskInfo)
{
    using enum DailyObjectivesTaskPieceMode;
    if (taskInfo->actionCompleted < task.requireAction) return task.canSkip ? InProgressWithSkip : InProgress;
    return taskInfo->isRewardClaimed ? Claimed : CanClaim;
}

int DailyObjectivesManager::getTotalTaskQuantity() const
{
    return static_cast<int>(dailyObjectivesTasksInfo().size());
}

bool DailyObjectivesManager::isRewardCanClaim(const TaskInfo& taskInfo)
{
    return taskInfo->isTaskCompleted && !taskInfo->isRewardClaimed;
}

bool DailyObjectivesManager::hasTaskToClaim() const
{
    return std::ranges::any_of(dailyObjectivesTasksInfo(), &isRewardCanClaim);
}

// With one main and six regular tasks this compares the completed ones with 7 - 1 = 6. Once the
// main task is completed too, the count is 7 and the answer turns false. An empty list gives 0 ==
// -1, so it never counts as completed.
bool DailyObjectivesManager::isAllTaskCompleted() const
{
    return std::ranges::count(dailyObjectivesTasksInfo(), true, &DailyObjectivesTaskInfo::isTaskCompleted)
        == getTotalTaskQuantity() - 1;
}

// The same count for claims: six of seven claimed is true, and claiming the main task as the
// seventh makes it false again.
bool DailyObjectivesManager::isAllTaskClaimed() const
{
    return std::ranges::count(dailyObjectivesTasksInfo(), true, &DailyObjectivesTaskInfo::isRewardClaimed)
        == getTotalTaskQuantity() - 1;
}

bool DailyObjectivesManager::isMainTaskClaimed() const
{
    const TaskInfo main = getTaskInfoByAction(TaskSpecialization::CompleteAllTask);
    return main && main->isRewardClaimed;
}

// A record that is both completed and claimed still counts once.
int DailyObjectivesManager::getCompletedTaskCount() const
{
    const auto isDone = [](const TaskInfo& taskInfo) { return taskInfo->isTaskCompleted || taskInfo->isRewardClaimed; };
    return static_cast<int>(std::ranges::count_if(dailyObjectivesTasksInfo(), isDone));
}

// Also publishes the count through taskCompleted, so it is more than a getter. With seven tasks,
// six completed regular ones give 6 + 1 = 7. When the main task is completed as well, the count
// itself is 7 and the extra one falls away, so the result stays at 7.
int DailyObjectivesManager::getTaskProgress()
{
    updateCompletedTaskCount();
    return taskCompleted.value() + (isAllTaskCompleted() ? 1 : 0);
}

// ---- Progress -----------------------------------------------------------------------------------------------------

void DailyObjectivesManager::tryCompleteTask(TaskSpecialization actionType, int amount)
{
    const TaskInfo taskInfo = isDailyObjectivesActive() ? getTaskInfoByAction(actionType) : nullptr;
    const DailyObjectivesTask* task = taskInfo ? getTaskById(taskInfo->taskId) : nullptr;
    if (!task) return;

    // A record below its requirement takes the whole amount, even past the goal: 4 of 5 plus 3
    // makes 7, which completeTask() sets back to 5. A record that already meets the requirement
    // but lacks the flag is completed without advancing. One that is finished in both respects
    // returns without a save.
    const bool advances = taskInfo->actionCompleted < task->requireAction;
    if (advances) taskInfo->actionCompleted += amount;
    if (!taskInfo->isTaskCompleted && taskInfo->actionCompleted >= task->requireAction)
        completeTask(taskInfo);
    else if (!advances)
        return;

    scheduleNotification();
    // Comes before the save, so that a main task completed here is part of the same stored state.
    tryCompleteMainTask();
    saveTaskOnBackend();
}

// The player is reminded an hour before the day ends. When that is past, the next day's tasks are announced.
void DailyObjectivesManager::scheduleNotification() const
{
    const PushInfo& pushRemainder = NotificationsInfoHolder::dailyTasksRunOut;
    const PushInfo& pushNextTasks = NotificationsInfoHolder::dailyTasksNextDay;
    const BackendTime lastHour = getTimeToRefresh() - NOTIFY_BEFORE_ENDTIME;

    // Both messages share one id, so the pending one is withdrawn before its successor is set. For
    // a day that ends at 24:00, progress at 22:30 schedules the reminder for 23:00, while progress
    // at 23:20 schedules the announcement for 24:00.
    PushNotificationsManager::cancelNotification(pushId);
    if (lastHour > BackendTime::Now())
        PushNotificationsManager::scheduleSimpleNotification(pushId, lastHour, pushRemainder);
    else
        PushNotificationsManager::scheduleSimpleNotification(pushId, getTimeToRefresh(), pushNextTasks);
}

// Accepts null and unknown ids and then does nothing. Progress is set to the exact requirement,
// which trims an overshoot and fills up a task that is completed early, so getStateForTask()
// agrees with the flag. The caller has to save.
void DailyObjectivesManager::completeTask(const TaskInfo& taskInfo)
{
    const DailyObjectivesTask* task = taskInfo ? getTaskById(taskInfo->taskId) : nullptr;
    if (!task) return;
    taskInfo->isTaskCompleted = true;
    taskInfo->actionCompleted = task->requireAction;
}

// True means that all regular tasks are claimed and the main one isn't. It doesn't tell whether
// the main task was completed just now, so repeated calls return true as well.
bool DailyObjectivesManager::tryCompleteMainTask() const
{
    if (!isAllTaskClaimed()) return false;
    completeTask(getTaskInfoByAction(TaskSpecialization::CompleteAllTask));
    return true;
}

void DailyObjectivesManager::addLevel()
{
    // From level 4 the increment gives 5, which wraps to 0. That keeps the level a valid index
    // into levelPrizes.
    if (++dailyObjectivesStorage->level >= MAX_LEVEL) dailyObjectivesStorage->level = 0;
}

void DailyObjectivesManager::saveTaskOnBackend()
{
    ApiPendingActions::addAction(make<DailyObjectivesUpdateAction>(currentTableId, dailyObjectivesStorage),
        PendingActionMode::SaveAndNotifyLater);
    // The ids are refreshed before the signal, so that a listener that reads activeTasksIds finds
    // the state that was just queued.
    updateActiveTaskIds();
    onDailyObjectivesChanged.emit();
}

void DailyObjectivesManager::updateActiveTaskIds()
{
    std::vector<std::string> ids;
    for (const TaskInfo& taskInfo : dailyObjectivesTasksInfo())
        if (!taskInfo->isTaskCompleted) ids.push_back(taskInfo->taskId);
    // The subject is set only if the list differs. Progress that completes no task therefore
    // doesn't wake its subscribers.
    if (ids != activeTasksIds.value()) activeTasksIds.setValue(std::move(ids));
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

std::optional<TransactionBenefit> DailyObjectivesManager::getTaskRewardById(const std::string& taskId) const
{
    // The main task is paid by level and not by its row in the list. Ask before addLevel(), or the
    // answer is the next level's prize.
    if (isMainTask(taskId)) return getLevelReward();
    const DailyObjectivesTask* task = getTaskById(taskId);
    return task ? task->reward : std::nullopt;
}

// Gives one item, or an empty benefit for a level outside the table. The game runner must be set,
// since its current table decides which table the item belongs to.
TransactionBenefit DailyObjectivesManager::getLevelReward() const
{
    const LevelPrize* prize = prizeOfLevel(getCurrentLevel());
    if (!prize) return {};
    const std::string table = ItemListBuilder::getItemGroupTableId(prize->groupId, gameRunner->currentTableId());
    return TransactionBenefit::mergeItemBenefit(prize->groupId, prize->itemLevel, 1, table);
}

const SpritesParameters* DailyObjectivesManager::getLevelPrizeSprite(int level)
{
    // The item found below is dereferenced, so each row of levelPrizes has to name a group and
    // level that exist.
    const LevelPrize* prize = prizeOfLevel(level);
    if (!prize) return nullptr;
    return MergeTablesManager::Instance().mergeItemsRendering()->getSpriteParametersForItem(
        *ItemListBuilder::getItem(prize->groupId, prize->itemLevel));
}

PurchaseReferer DailyObjectivesManager::getPurchaseReferer()
{
    return {RefererCategory::ChooseLevelScene, {}};
}

Own<InGameEventInfo> DailyObjectivesManager::getInGameEventInfo()
{
    return make<InGameEventInfo>();
}

// ---- What a past day owes -----------------------------------------------------------------------------------------

bool DailyObjectivesManager::savePreviousDayReward()
{
    // Both checks are needed. When all regular tasks are claimed, the main task gets completed and
    // isAllTaskCompleted() turns false, while isAllTaskClaimed() holds until the main reward is
    // claimed. After that claim the level isn't earned a second time.
    const bool hasEarnedLevel = (isAllTaskCompleted() || isAllTaskClaimed()) && !isMainTaskClaimed();
    // A game that was killed may have kept the settlement and lost the new day. Then the same day ends again.
    if (hasSavedReward() && settlement.settledDay == getTimeToRefresh()) return hasEarnedLevel;

    // The old refresh time identifies the settled day, so it must be read before beginEmptyDay()
    // moves it on.
    settlement.settledDay = getTimeToRefresh();
    if (hasTaskToClaim()) addTo(settlement.previousTasksBenefit, getAllRewardFromTasks());
    if (hasEarnedLevel) {
        addTo(settlement.previousLevelRewardBenefit, getLevelReward());
        // This is the level before addLevel() raises it. If two days are owed, their prizes are
        // merged and the later day's level is kept.
        settlement.previousLevelSaved = getCurrentLevel();
    }
    // Written before the caller replaces the day, so a reward is on the device before its task
    // record disappears.
    settlement.save();
    return hasEarnedLevel;
}

// Sums the coins and crystals of tasks that are completed but not claimed: two such tasks with 20
// and 30 coins give 50. Records without a listed task or reward are passed over.
TransactionBenefit DailyObjectivesManager::getAllRewardFromTasks() const
{
    TransactionBenefit sum;
    for (const TaskInfo& taskInfo : dailyObjectivesTasksInfo()) {
        const DailyObjectivesTask* task = getTaskById(taskInfo->taskId);
        if (!isRewardCanClaim(taskInfo) || !task || !task->reward) continue;
        sum.coins += task->reward->coins;
        sum.crystals += task->reward->crystals;
    }
    return sum;
}

// Empties the part first and saves afterwards, so the stored settlement no longer holds what the
// caller receives. The argument must be a member of settlement, because that is what gets saved.
// An empty part causes no write.
std::optional<TransactionBenefit> DailyObjectivesManager::take(std::optional<TransactionBenefit>& part)
{
    auto taken = std::exchange(part, std::nullopt);
    if (taken) settlement.save();
    return taken;
}

void DailyObjectivesManager::clearSavedReward()
{
    // Resets the settled day and the saved level along with the benefits, so the next settlement
    // starts from nothing.
    settlement = {};
    settlement.save();
}

// ---- For the developer's console ----------------------------------------------------------------------------------

void DailyObjectivesManager::testCompleteAllTask()
{
    // The main task is left out on purpose: isAllTaskCompleted() expects exactly one task to be
    // open.
    for (const TaskInfo& taskInfo : dailyObjectivesTasksInfo())
        if (!isMainTask(taskInfo->taskId)) completeTask(taskInfo);
    saveTaskOnBackend();
}

void DailyObjectivesManager::testAddAllTask()
{
    beginEmptyDay();
    // Takes the first row of each kind in list order, whatever its difficulty, and keeps the
    // level.
    for (const DailyObjectivesTask& task : dailyObjectivesTasksList())
        if (!getTaskInfoByAction(task.actionType)) addTask(task);
    saveTaskOnBackend();
}

void DailyObjectivesManager::testAddTask(const DailyObjectivesTask& task)
{
    addTask(task);
    saveTaskOnBackend();
}

void DailyObjectivesManager::testRemoveLevel()
{
    // Stops at 0 and doesn't wrap round as addLevel() does.
    dailyObjectivesStorage->level = std::max(getCurrentLevel() - 1, 0);
    saveTaskOnBackend();
}

void DailyObjectivesManager::testResetLevel()
{
    dailyObjectivesStorage->level = 0;
    saveTaskOnBackend();
}

}
