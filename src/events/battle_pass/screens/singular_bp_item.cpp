/*
 * Runs one reward cell: it shows the reward, follows the state that the manager reports for its
 * stage and track, and hands the reward out. The cell keeps no state of its own, so refreshState
 * must run after anything that changes the manager's answer. A tap and the automatic collecting
 * meet in collect, which books the prize first and then lets the pop-up fly it.
 */
#include "events/battle_pass/screens/singular_bp_item.h"

#include "events/battle_pass/battle_pass_gift_route.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/screens/battle_pass_reward_look.h"
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/color_multiply_effect.h"
#include "shell/widgets/gg_button.h"
#include "world/board_view/item_viewers.h"
#include "world/board_view/merge_item_sprite_viewer.h"

#include <utility>

namespace quarrytide {

// popUp and its manager must be set before this call, because refreshState at the end already asks
// them for the state.
void SingularBPItem::setupItem(const TransactionBenefit& newReward, Ref<UTweenManager> runner, int id, bool isRoyal,
    std::function<void()> acquired)
{
    const auto look = BattlePassRewardLook::of(newReward);
    if (look && ItemViewers::show(*itemSprite, *look->item)) countLabel->setText(look->caption);

    reward = newReward;
    tween = runner;
    onAcquired = std::move(acquired);
    currentId = id;
    currentIsRoyal = isRoyal;
    collectButton->signalOnClick.AddListener(this, &SingularBPItem::tryAcquireItem);
    refreshState();
}

BattlePassState SingularBPItem::getCurrentState() const
{
    const BattlePassManager& manager = *popUp->manager;
    return currentIsRoyal ? manager.getBattlePassButtonStatePassRoyal(currentId)
                          : manager.getBattlePassButtonStatePassFree(currentId);
}

// ---- The look -----------------------------------------------------------------------------------------------------

void SingularBPItem::refreshState()
{
    // Available lights none of the three marks: the stage isn't reached yet, but the track is
    // open.
    const BattlePassState state = getCurrentState();
    itemSprite->sprite->grey = state == BattlePassState::Unavailable;
    itemLocked->setActive(state == BattlePassState::Unavailable);
    itemReady->setActive(state == BattlePassState::ReadyToTake);
    itemTaken->setActive(state == BattlePassState::Taken);
    animate(state);
}

void SingularBPItem::animate(BattlePassState state)
{
    using Step = UTweenAction;
    const auto node = UTweenTaskExtensions::getTweenNode(*itemSprite->sprite);
    const auto tintTo = [](float factor) {
        return ColorMultiplyEffect::ColorTo.createAction(1, {factor, factor, factor, factor});
    };

    // The ready state runs endless loops on this node. Unless they are stopped, they would go on
    // pulsing against the tweens of the next state.
    tween->stopAllActions(node);
    switch (state) {
    case BattlePassState::Available:
        node->setAlphaSprite(1);
        break;
    case BattlePassState::ReadyToTake:
        node->setAlphaSprite(1);
        // Tint and scale pulse side by side, one second up and one second down: 1 to 1.3 and back,
        // 1 to 1.2 and back.
        tween->runAction(node, Step::RepeatForever(tintTo(1.3f)->then(tintTo(1))));
        tween->runAction(node, Step::RepeatForever(Step::ScaleTo(1, 1.2f)->then(Step::ScaleTo(1, 1))));
        break;
    case BattlePassState::Taken:
        // The loops may have stopped halfway, so tint and scale ease back to 1 from wherever they
        // stand.
        tween->runAction(node, tintTo(1));
        tween->runAction(node, Step::ScaleTo(1, 1));
        tween->runAction(node, Step::FadeToSprite(1, 0.5f));
        break;
    case BattlePassState::Unavailable:
        tween->runAction(node, Step::FadeToSprite(1, 0.8f));
        break;
    }
}

bool SingularBPItem::showNextArrow()
{
    if (!isAvailable()) return false;
    arrow->setActive(true);
    return true;
}

void SingularBPItem::disableButton()
{
    // This blocks taps only. collectAwaitable doesn't go through the button, so forceCollect still
    // works afterwards.
    collectButton->setEnabled(false);
}

// ---- Collecting ---------------------------------------------------------------------------------------------------

void SingularBPItem::tryAcquireItem()
{
    if (!isAvailable() || popUp->inAnimation) return;
    // collect is no coroutine: the prize is booked and the cell restyled before it returns the
    // flight's task. onAcquired therefore sees the new state while the reward is still flying.
    forget(collect());
    if (onAcquired) onAcquired();
}

Task<> SingularBPItem::collectAwaitable()
{
    return isAvailable() ? collect() : finishedTask();
}

Task<> SingularBPItem::collect()
{
    BattlePassGiftRoute::givePrize(reward, currentId, currentIsRoyal);
    refreshState();
    arrow->setActive(false);
    return popUp->rewardFly(reward, itemSprite->object());
}

}
