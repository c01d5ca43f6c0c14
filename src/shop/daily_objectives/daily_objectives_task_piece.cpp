/*
 * Draws one row of the daily objectives and plays the flight of its reward. assignParams() binds
 * the row to a task and its record and asks the manager for the state, and updateState() then
 * switches the layout and rewrites progress and texts. The other methods read currentParams, so
 * assignParams() has to come first. An ordinary row shows its own record, whereas the main task
 * shows the manager's totals and the level's reward.
 */
#include "shop/daily_objectives/daily_objectives_task_piece.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/progress_bar.h"
#include "runtime/util/scope_exit.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_text.h"
#include "world/board_view/merge_item_sprite_viewer.h"
#include "world/composition/world_icon_storage.h"
#include "world/task_icons/task_icons_scriptable.h"

namespace quarrytide {

DailyObjectivesManager& DailyObjectivesTaskPiece::manager() const
{
    return currentParams.popUp->manager();
}

bool DailyObjectivesTaskPiece::isMainTask() const
{
    return task().actionType == TaskSpecialization::CompleteAllTask;
}

void DailyObjectivesTaskPiece::assignParams(Params newParams)
{
    if (newParams.task != currentParams.task) buttonSkip->treatAsNew(); // At midnight the row gets another task.
    // The new params must be stored before the next line, because manager() and task() both read
    // them from currentParams.
    currentParams = std::move(newParams);
    updateState(manager().getStateForTask(task(), currentParams.taskInfo));
    buttonSkip->setCoinsQuantity(task().skipCost);
    setTaskPicture();

    // The main task has no reward in its row, so its icon and count are hidden and only the words
    // remain.
    rewardIcon->object()->setActive(!isMainTask());
    taskRewardCount->object()->setActive(!isMainTask());
    if (task().reward) rewardIcon->picture = getTaskRewardIcon(*task().reward);
}

void DailyObjectivesTaskPiece::updateState(DailyObjectivesTaskPieceMode state)
{
    currentParams.state = state;
    stateLayout->setState(state);
    setProgressText();
    setTaskText();
}

void DailyObjectivesTaskPiece::setProgressText() const
{
    const int progress = isMainTask() ? manager().getTaskProgress() : currentParams.taskInfo->actionCompleted;
    // The main task does not count itself: with a total of 6 tasks its target is 5.
    const int target = isMainTask() ? manager().getTotalTaskQuantity() - 1 : task().requireAction;
    taskProgress->setText(DailyObjectivesText::progress(progress, target));
    // The division runs only while progress is below the target, so the bar never passes 1 and a
    // target of 0 shows as full. For example, 3 of 15 gives 0.2 and 18 of 15 gives 1.
    taskProgressBar->setValue(progress >= target ? 1 : static_cast<float>(progress) / static_cast<float>(target));
}

void DailyObjectivesTaskPiece::setTaskPicture() const
{
    const TaskVisual visual = manager().gameRunner->worldIconStorage->taskIcons->getVisual(task().actionType);
    if (visual.parameters) taskSprite->setupSpriteWithParameters(&*visual.parameters);
    if (visual.background) taskBackground->picture = visual.background;
}

void DailyObjectivesTaskPiece::setTaskText() const
{
    using Text = DailyObjectivesText;
    // The description has a label of its own for the claimable look. Only the label of the current
    // state is written, which is enough because updateState() comes here after each change.
    const bool canClaim = state() == DailyObjectivesTaskPieceMode::CanClaim;
    const unsigned color = canClaim ? Text::GreenColor : Text::StandarColor;
    const int count = task().reward ? getTaskRewardCount(*task().reward) : 0;

    (canClaim ? taskDescriptionCanClaim : taskDescription)->setText(Translation::_(task().description));
    taskRewardCount->setText(Text::colored("x" + std::to_string(count), color));
    taskRewardDescription->setText(
        Text::colored(Translation::_(isMainTask() ? _("Daily reward") : _("Reward: ")), color));
}

Own<Picture> DailyObjectivesTaskPiece::getTaskRewardIcon(const TransactionBenefit& taskBenefit) const
{
    if (getTaskRewardCount(taskBenefit) == 0) return {};
    const PaymentCurrency currency = taskBenefit.coins != 0 ? PaymentCurrency::Coins : PaymentCurrency::Crystals;
    return manager().gameRunner->worldIconStorage->getUiElementStorage(currency)->sprite;
}

int DailyObjectivesTaskPiece::getTaskRewardCount(const TransactionBenefit& taskBenefit)
{
    // Coins go first, and crystals count only when there are no coins. The icon is chosen by the
    // same test, so number and picture agree.
    return taskBenefit.coins != 0 ? taskBenefit.coins : taskBenefit.crystals;
}

Task<> DailyObjectivesTaskPiece::onClaimClick()
{
    isPlayingAnimation = true;
    // The guard clears the flag when the coroutine ends, also if it ends by an exception.
    const ScopeExit landed([this] { isPlayingAnimation = false; });
    updateState(DailyObjectivesTaskPieceMode::Claimed);
    if (isMainTask())
        co_await currentParams.popUp->showLevelReward(manager().getCurrentLevel(), manager().getLevelReward(), true);
    else
        co_await prizesViewer->showFlyAnimationAndHide(
            *task().reward, *manager().gameRunner->worldIconStorage, DestinationPositions::Default);
}

}
