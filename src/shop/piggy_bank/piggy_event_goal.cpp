/*
 * Runs one mark on the piggy bank's bar: its look, its number and, while a prize can be claimed,
 * an endless jump. The jump notes the resting place when it starts, and stopping it moves the node
 * back there.
 */
#include "shop/piggy_bank/piggy_event_goal.h"

#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/core/random.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/state_layout.h"

#include <string>

namespace quarrytide {

void PiggyEventGoal::changeGoalState(EventGoalState state)
{
    currentState = state;
    // Leaving ToClaim doesn't end the jump; disableJumpAnimation does.
    if (state == EventGoalState::ToClaim) playJumpAnimation();
    eventGoalStateLayout->setState(state);
}

void PiggyEventGoal::setAmount(int newAmount) const
{
    amount->setText(std::to_string(newAmount));
}

// Each prize has a pause of its own between its jumps, so that they don't jump in step.
void PiggyEventGoal::playJumpAnimation()
{
    // The node must be at rest here, since each jump starts from and returns to this point.
    savedPosition = node->getPosition();
    const auto pause = UTweenAction::DelayTime(Random::range(1.0f, 2.0f));
    tweenManager->runAction(node, UTweenAction::RepeatForever(pause->then(jumpAnimation(0.23f, 0.15f))));
}

Own<UTweenAction> PiggyEventGoal::jumpAnimation(float upTime, float downTime) const
{
    // A hop of 35 and a quicker one of 15. With 0.23 up and 0.15 down, they take 0.41 and about
    // 0.26.
    return UTweenAction::MoveTo(upTime, savedPosition + Vector2{0, 35})
        ->then(UTweenAction::DelayTime(0.03f))
        ->then(UTweenAction::MoveTo(downTime, savedPosition))
        ->then(UTweenAction::MoveTo(upTime / 1.5f, savedPosition + Vector2{0, 15}))
        ->then(UTweenAction::DelayTime(0.01f))
        ->then(UTweenAction::MoveTo(downTime / 1.5f, savedPosition));
}

// Call it only after a jump has started, as savedPosition is set there. The jump may be cut off in
// mid-air, hence the short move back.
void PiggyEventGoal::disableJumpAnimation() const
{
    tweenManager->stopAllActions(node);
    tweenManager->runAction(node, UTweenAction::MoveTo(0.1f, savedPosition));
}

Task<> PiggyEventGoal::showFlyAnimation(
    const TransactionBenefit& benefit, const WorldIconStorage& worldIconStorage) const
{
    prizesViewer->clear();
    prizesViewer->init(benefit, worldIconStorage);
    prizesViewer->object()->setActive(false);
    return prizesViewer->showFlyAnimation(PrizeAnimationStyle::AddBeforeApply, DestinationPositions::LeftButton, 200);
}

}
