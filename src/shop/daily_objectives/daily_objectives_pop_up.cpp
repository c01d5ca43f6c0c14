/*
 * Shows the day's tasks as rows under the level bar and pays what earlier days still owe. loaded()
 * lets the manager start a new day if one is due, then fills bar, list and timer from it.
 * reInitPopUp() redraws everything after a change, and onTimeUp() repeats the change of day while
 * the pop-up is open. Owed rewards go through forceGetAllRewardFromTask(), which uses canClose
 * both to keep the pop-up open and to prevent a second run. Code that continues after a wait
 * checks exists() again, since the pop-up may be gone by then.
 */
#include "shop/daily_objectives/daily_objectives_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/core/waits.h"
#include "runtime/util/scene_object_extensions.h"
#include "runtime/util/scope_exit.h"
#include "shell/layouts/place.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_objectives/daily_objectives_info_pop_up.h"
#include "shop/daily_objectives/daily_objectives_level_progress.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_route.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>
#include <fmt/format.h>

namespace quarrytide {

namespace {
// In the order of these names the main task follows the others of its state, and claimed tasks come last.
std::string sortingName(const DailyObjectivesTaskPiece& piece)
{
    // The state's number leads the name, so the order of the enum's values decides the order of
    // the list. In a state numbered 1, a regular task would end in "1" and the main task in "13",
    // and the shorter text sorts first.
    const bool isClaimed = piece.state() == DailyObjectivesTaskPieceMode::Claimed;
    const char* suffix = isClaimed ? "5" : piece.isMainTask() ? "3" : "";
    return fmt::format("dailyObjectivesTaskPiece {}{}", static_cast<int>(piece.state()), suffix);
}
}

Task<bool> DailyObjectivesPopUp::createPopUp(
    Ref<GameScene> parent, Own<DailyObjectivesRoute> connectedRoute, Fill<DailyObjectivesPopUp> callback)
{
    return show<DailyObjectivesPopUp>(parent, initThen(callback, connectedRoute));
}

void DailyObjectivesPopUp::init(Own<DailyObjectivesRoute> route)
{
    // The route must be stored before loaded(), because manager() reaches the manager through it.
    connectedRoute = std::move(route);
    loaded();
    timerReset->signalOnTimeUp.subscribe(SceneObjectExtensions::getContext(*this), [this] { forget(onTimeUp()); });
    infoButton->signalOnClick.AddListener(this, &DailyObjectivesPopUp::infoButtonClick);
}

void DailyObjectivesPopUp::loaded()
{
    // Comes first, so that the bar, the rows and the countdown below are built from the new day
    // and not from one that has ended.
    manager().tryReInitTaskWithSave();
    dailyObjectivesLevelProgress->init(manager());
    reInitPopUp();
    timerReset->startTimer(manager().getTimeToRefresh());
}

DailyObjectivesManager& DailyObjectivesPopUp::manager() const
{
    return *connectedRoute->manager;
}

DailyObjectivesPopUpMode DailyObjectivesPopUp::getCurrentMode() const
{
    return manager().isMainTaskClaimed() ? DailyObjectivesPopUpMode::CompletedMode : DailyObjectivesPopUpMode::TaskMode;
}

bool DailyObjectivesPopUp::tryToClose()
{
    // Two things hold the pop-up open: canClose is false while owed rewards are paid, and a row
    // may be flying a prize that was claimed by hand.
    return canClose && !isClaimedPrizeFlying();
}

bool DailyObjectivesPopUp::isClaimedPrizeFlying() const
{
    return std::ranges::any_of(dailyObjectivesTaskPieceList, &DailyObjectivesTaskPiece::isPlayingAnimation);
}

// Whoever clicks while he watches his prize fly doesn't mean the price that has moved under his pointer.
void DailyObjectivesPopUp::everyFrame()
{
    if (!isClaimedPrizeFlying()) return;
    for (const auto& piece : dailyObjectivesTaskPieceList) piece->buttonSkip->treatAsNew();
}

void DailyObjectivesPopUp::infoButtonClick()
{
    DailyObjectivesInfoPopUp::createPopUp(GameScene::activeScene());
}

// ---- The list -----------------------------------------------------------------------------------------------------

void DailyObjectivesPopUp::reInitPopUp()
{
    dailyObjectivesLevelProgress->changeProgress(manager());
    const DailyObjectivesPopUpMode mode = getCurrentMode();
    stateLayout->setState(mode);
    if (mode == DailyObjectivesPopUpMode::TaskMode) return initTaskList();
    // In the completed mode the rows are only hidden, and initTaskList() shows them again when the
    // next day begins.
    for (const auto& piece : dailyObjectivesTaskPieceList) piece->object()->setActive(false);
}

// Rows are used again, because one of them may be flying its reward.
void DailyObjectivesPopUp::initTaskList()
{
    std::vector<DailyObjectivesTaskPiece::Params> rows;
    // Records whose id is no longer in the task list get no row, so there can be fewer rows than
    // records.
    for (const auto& taskInfo : manager().dailyObjectivesTasksInfo())
        if (const DailyObjectivesTask* task = manager().getTaskById(taskInfo->taskId))
            rows.push_back({.task = task, .taskInfo = taskInfo, .popUp = this});

    auto& pieces = dailyObjectivesTaskPieceList;
    // Seven pieces for five rows are all destroyed and five are made anew, while seven pieces for
    // eight rows get one more. The list is cleared together with the objects, because everyFrame()
    // and tryToClose() walk through it.
    if (rows.size() < pieces.size()) {
        taskItemTable->object()->destroyChildren();
        pieces.clear();
    }
    while (pieces.size() < rows.size()) pieces.push_back(instantiateDailyObjectives());
    for (size_t index = 0; index < rows.size(); ++index) {
        pieces[index]->object()->setActive(true);
        pieces[index]->assignParams(rows[index]);
    }
    // Must follow assignParams(), since the names that sort the table are made from each row's
    // state.
    repositionItems();
    ListParts{taskScroll, taskItemTable}.refresh();
}

Ref<DailyObjectivesTaskPiece> DailyObjectivesPopUp::instantiateDailyObjectives()
{
    const auto piece = dailyObjectivesTaskPiece.instantiate<DailyObjectivesTaskPiece>(taskItemTable->object());
    // Buttons are connected once, when the row is made. A row that is used again keeps them and
    // only gets other parameters.
    connectedRoute->initButtons(piece);
    return piece;
}

void DailyObjectivesPopUp::repositionItems() const
{
    // Names are renewed before the table is laid out, so call this again whenever a row's state
    // changes.
    for (const auto& piece : dailyObjectivesTaskPieceList) piece->object()->setName(sortingName(*piece));
    taskItemTable->reposition();
}

Ref<DailyObjectivesTaskPiece> DailyObjectivesPopUp::findTaskPiece(const DailyObjectivesTask& task) const
{
    // Compares addresses, so the task has to come from the manager's list. An equal copy wouldn't
    // be found, and the result would be an empty reference.
    for (const auto& piece : dailyObjectivesTaskPieceList)
        if (&piece->task() == &task) return piece;
    return {};
}

// ---- Rewards ------------------------------------------------------------------------------------------------------

Task<> DailyObjectivesPopUp::showLevelReward(int level, TransactionBenefit benefit, bool canReInitPopUp)
{
    // The benefit is taken by value, so it lives in this coroutine for as long as the flight
    // refers to it.
    co_await dailyObjectivesLevelProgress->showLevelReward(level, benefit);
    if (canReInitPopUp && exists()) reInitPopUp();
}

void DailyObjectivesPopUp::onPopUpFullyVisible()
{
    // loaded() may have settled a day already, but its rewards wait until the player can see them
    // fly.
    if (manager().hasSavedReward()) forget(forceGetAllRewardFromTask());
}

// The rows change at once, and yesterday's rewards fly afterwards.
Task<> DailyObjectivesPopUp::onTimeUp()
{
    // isTimeUp() asks for a time strictly later than the end, so at the exact end it is still
    // false and no new day would start.
    if (!manager().isTimeUp()) co_await nextFrame(); // The countdown ends in the day's last millisecond.
    if (!exists() || !manager().isInstanceActive()) co_return;
    manager().tryReInitTaskWithSave();
    timerReset->startTimer(manager().getTimeToRefresh());
    reInitPopUp();
    co_await forceGetAllRewardFromTask();
}

// Each part leaves the settlement as it is credited. A game that ends in between pays the rest later, and nothing
// twice.
Task<> DailyObjectivesPopUp::forceGetAllRewardFromTask()
{
    if (!canClose) co_return; // The run that is under way pays this settlement, too.
    canClose = false;
    // Unlocks however the coroutine ends, so no way out leaves the pop-up unable to close.
    const ScopeExit paid([this] { canClose = true; });

    // The conditions are checked anew after each flight, because the pop-up or the manager may
    // have gone and another day may have been settled meanwhile.
    while (exists() && manager().isInstanceActive() && manager().hasSavedReward()) {
        // There is no wait between taking a part and crediting it. A wait there could lose a
        // reward that has already left the settlement.
        if (const auto tasks = manager().takePreviousTasksBenefit()) {
            connectedRoute->applyRewardOnClient(*tasks);
            co_await prizesViewer->showFlyAnimationAndHide(
                *tasks, *manager().gameRunner->worldIconStorage, DestinationPositions::Default);
        } else if (const auto prize = manager().takePreviousLevelRewardBenefit()) {
            connectedRoute->applyRewardOnClient(*prize);
            // Uses the saved level because the current one has already moved on: a day earned on
            // level 2 flies from goal 2 while the bar shows 3. The list is left alone, as it
            // already shows the new day.
            co_await showLevelReward(manager().previousLevelSaved(), *prize, false);
        }
    }
}

}
