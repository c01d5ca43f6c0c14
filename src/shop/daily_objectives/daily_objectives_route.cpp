/*
 * Carries a tap on a row through to its reward. A claim credits the client, starts the flight,
 * closes the record and then has the pop-up drawn anew. A skip is a payment placed in front of
 * that same claim, so both end in onClaimClick(). Because a new day can replace rows and records
 * while a payment is awaited, the code looks them up again by task afterwards.
 */
#include "shop/daily_objectives/daily_objectives_route.h"

#include "economy/rewards/crystals_payment.h"
#include "economy/rewards/transaction_benefit_processor.h"
#include "shell/widgets/candy_button.h"
#include "shop/daily_objectives/daily_objectives_analytics.h"
#include "shop/daily_objectives/daily_objectives_manager.h"
#include "shop/daily_objectives/daily_objectives_pop_up.h"
#include "shop/daily_objectives/daily_objectives_task_piece.h"

#include <utility>

namespace quarrytide {

Task<> DailyObjectivesRoute::startRoute(Ref<DailyObjectivesManager> manager)
{
    return make<DailyObjectivesRoute>(manager)->openPopUp();
}

Task<> DailyObjectivesRoute::openPopUp()
{
    co_await DailyObjectivesPopUp::createPopUp(
        GameScene::activeScene(), ownOf(*this), [this](Ref<DailyObjectivesPopUp> popUp) { currentPopUp = popUp; });
}

void DailyObjectivesRoute::initButtons(Ref<DailyObjectivesTaskPiece> taskPiece)
{
    taskPiece->buttonClaim->signalOnClick.AddListener(this, [this, taskPiece] { onClaimClick(taskPiece, false); });
    taskPiece->buttonSkip->signalOnClick.AddListener(this, [this, taskPiece] { forget(onSkipClick(taskPiece)); });
}

void DailyObjectivesRoute::applyRewardOnClient(const TransactionBenefit& benefit)
{
    TransactionBenefitProcessor::give(
        benefit, DailyObjectivesManager::getPurchaseReferer().referer, DailyObjectivesManager::getInGameEventInfo());
}

void DailyObjectivesRoute::onClaimClick(Ref<DailyObjectivesTaskPiece> taskPiece, bool isSkip)
{
    using enum DailyObjectivesAnalyticsEvents;
    const DailyObjectivesTask& task = taskPiece->task();
    const auto taskInfo = manager->getTaskInfoById(task.taskId());
    if (!taskInfo) return;
    // A record that is already claimed only has its look corrected, so a repeated tap pays
    // nothing.
    if (taskInfo->isRewardClaimed) return updateTaskPieceStatus(taskPiece, DailyObjectivesTaskPieceMode::Claimed);
    if (!isSkip && !taskInfo->isTaskCompleted) return currentPopUp->reInitPopUp(); // The row was yesterday's.

    applyRewardOnClient(*manager->getTaskRewardById(task.taskId()));
    forget(taskPiece->onClaimClick()); // It reads the level before that rises.
    DailyObjectivesAnalytics::logDailyObjectives(isSkip ? BuySkipSuccess : TaskCompleted, &task);

    // The claimed flag is set before isMainTaskClaimed() is asked, so claiming the main task
    // raises the level in this same pass. The save comes after all these changes, and the redraw
    // last.
    manager->completeTask(taskInfo);
    taskInfo->isRewardClaimed = true;
    manager->tryCompleteMainTask();
    if (manager->isMainTaskClaimed()) manager->addLevel();
    manager->saveTaskOnBackend();
    currentPopUp->reInitPopUp();
}

Task<> DailyObjectivesRoute::onSkipClick(Ref<DailyObjectivesTaskPiece> taskPiece)
{
    // This refers to the task and not to the piece, so it still means the tapped task after the
    // piece has been given another.
    const DailyObjectivesTask& task = taskPiece->task();
    const auto tapped = manager->getTaskInfoById(task.taskId());
    if (!tapped) co_return;
    // The exchange sets the mark and reads the earlier one in a single step. A second tap during
    // the payment therefore stops here instead of paying again.
    if (std::exchange(tapped->isTrySkip, true))
        co_return updateTaskPieceStatus(taskPiece, DailyObjectivesTaskPieceMode::Claimed);

    // While the shop is open, a new day may replace the record and give its row to another task.
    const auto isUnpaid = [this, &task] {
        const auto taskInfo = manager->getTaskInfoById(task.taskId());
        return currentPopUp && currentPopUp->findTaskPiece(task) && taskInfo && !taskInfo->isRewardClaimed;
    };
    const CrystalsPayment price{task.skipCost,
        {RefererCategory::DailyObjectives, "daily_objectives_task_skip_" + task.getDescriptionWithAction()},
        DailyObjectivesManager::getInGameEventInfo()};
    // The piece is looked up anew, since the task may have moved to another row. Passing true lets
    // an unfinished task through the check in onClaimClick().
    if (co_await CrystalsPayment::pay(price, isUnpaid)) co_return onClaimClick(currentPopUp->findTaskPiece(task), true);

    // The mark is lifted from the record that was tapped, while the look comes from the record
    // that is current now.
    tapped->isTrySkip = false;
    const auto taskInfo = manager->getTaskInfoById(task.taskId());
    taskPiece = currentPopUp ? currentPopUp->findTaskPiece(task) : nullptr;
    if (taskPiece && taskInfo) updateTaskPieceStatus(taskPiece, manager->getStateForTask(task, taskInfo));
}

void DailyObjectivesRoute::updateTaskPieceStatus(
    Ref<DailyObjectivesTaskPiece> taskPiece, DailyObjectivesTaskPieceMode state) const
{
    taskPiece->updateState(state);
    currentPopUp->repositionItems();
}

}
