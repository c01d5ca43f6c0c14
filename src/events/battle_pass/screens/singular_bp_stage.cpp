/*
 * Fills one column with its rewards, moves its segment of the bar, and passes questions and orders
 * on to its cells. popUp must be set before init or initInitial, since fillCells hands it to the
 * cells. Later calls go through shownCells, so cells without a reward are never touched.
 */
#include "events/battle_pass/screens/singular_bp_stage.h"

#include "events/battle_pass/screens/singular_bp_item.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

#include <algorithm>
#include <string>

namespace quarrytide {

void SingularBPStage::init(
    const BattlePassRewardsInfo& stageRewards, bool isFirst, bool isLast, std::function<void()> onAcquired)
{
    rewardsInfo = stageRewards;
    fillCells(rewardsInfo, freeBPRewardItem, royalBPRewardItem, onAcquired);
    pointsLabel->setText(std::to_string(rewardsInfo.pointsRequired));

    progressStyle->setState(isFirst || isLast ? BpStageStyle::Corner : BpStageStyle::Main);
    divisor->object()->setActive(!isLast);
    // One end picture serves both ends, mirrored for the last stage. A pass with a single stage
    // counts as last here and is mirrored too.
    stageProgressSprite->mirroredX = stageProgressBackground->mirroredX = isLast;
}

void SingularBPStage::initInitial(const BattlePassRewardsInfo& initialRewards, std::function<void()> onAcquired)
{
    initialRewardsInfo = initialRewards;
    fillCells(initialRewards, freeBPInitialItem, royalBPInitialItem, onAcquired);
}

void SingularBPStage::fillCells(const BattlePassRewardsInfo& info, Ref<SingularBPItem> free, Ref<SingularBPItem> royal,
    const std::function<void()>& onAcquired)
{
    const auto fill = [&](SingularBPItem& cell, const std::optional<TransactionBenefit>& reward, bool isRoyal) {
        // Without a reward the cell stays hidden and gets no pop-up, which is what shownCells
        // relies on.
        if (!reward) return;
        cell.object()->setActive(true);
        cell.popUp = popUp;
        cell.setupItem(*reward, tween, info.stage, isRoyal, onAcquired);
    };
    fill(*free, info.rewardPassFree, false);
    fill(*royal, info.rewardPassRoyal, true);
}

std::vector<Ref<SingularBPItem>> SingularBPStage::shownCells() const
{
    std::vector cells{freeBPInitialItem, royalBPInitialItem, freeBPRewardItem, royalBPRewardItem};
    std::erase_if(cells, [](const auto& cell) { return !cell->object()->activeSelf(); });
    return cells;
}

void SingularBPStage::setProgress(float from, float to, float time, float delay, bool setInitial)
{
    if (time <= 0) {
        stageProgressSprite->fillAmount = to;
    } else {
        // The start value is written before the delay, so the bar waits at it. With from 0.25, to
        // 1, delay 2 and time 1, it stands at 0.25 for two seconds and is full after three.
        if (setInitial) stageProgressSprite->fillAmount = from;
        tween->stopAllActions(node);
        tween->runAction(node, UTweenAction::DelayTime(delay)->then(ProgressAnimation().createAction(time, to)));
    }
    for (const auto& cell : shownCells()) cell->refreshState();
}

bool SingularBPStage::canBeClaimed() const
{
    return std::ranges::any_of(shownCells(), [](const auto& cell) { return cell->isAvailable(); });
}

bool SingularBPStage::showNextArrow()
{
    // any_of stops at the first cell that answers true, so later cells aren't asked and at most
    // one arrow is switched on.
    return std::ranges::any_of(shownCells(), [](const auto& cell) { return cell->showNextArrow(); });
}

void SingularBPStage::disableButtons()
{
    for (const auto& cell : shownCells()) cell->disableButton();
}

Task<> SingularBPStage::forceCollect()
{
    // The list of cells is taken once, but each cell checks whether it is ready when its turn
    // comes, after the previous reward has landed.
    for (const auto& cell : shownCells())
        if (cell) co_await cell->collectAwaitable();
}

}
