/*
 * Drives the HUD button through two phases: a grey warm-up that counts down to the end of the
 * charge, then the running pass with its points, its stages and the time left. init picks the
 * phase, and the end of the warm-up leads into the second one through chargedBattlePass. From then
 * on progress arrives through the manager's signals or as landed points, and both ways meet in
 * updateProgress. The phases share one timer, so its time-up handlers live in childContext, where
 * they can be swapped without touching the subscriptions in context.
 */
#include "events/battle_pass/screens/battle_pass_button.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/main_battle_pass_pop_up_route.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/icons.h"
#include "world/feedback/animated_icon.h"
#include "world/feedback/flying_prizes.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

void BattlePassButton::init(const std::string& forID, Ref<MergeGameRunner> mergeGameRunner)
{
    customCalculation = true;
    manager = &BattlePassManager::Instance();
    battlePassId = forID;
    onGameStart(mergeGameRunner);
    // The rest of init works with the active pass, so without one it ends here, before the
    // countdown and the manager's signals are hooked up.
    if (tryDisableBattlePassButton()) return;

    // childContext is emptied by hand, so its cleanup is tied to the life of context. The lambda
    // holds the countdown's context and not the button.
    context->registerSubscription([countdown = childContext] { countdown->unsubscribeAll(); });
    if (manager->isBattlePassCharged())
        showBattlePassStarted();
    else
        showWarmUp();
}

bool BattlePassButton::tryDisableBattlePassButton()
{
    if (manager->isBattlePassActive()) return false;
    object()->setActive(false);
    return true;
}

void BattlePassButton::onClick(Ref<MergeGameRunner>, Ref<GameScene> scene)
{
    if (isBattlePassCharged)
        forget(openMainPopUp());
    else
        scene->showToast(Translation::_("Wait this event is not started yet"));
}

Task<> BattlePassButton::openMainPopUp()
{
    // The queue may run this long after it was planned, so both conditions are checked on the
    // spot: no second pop-up over an open one, and no use of activeBattlePass below without a
    // pass.
    if (*MainBattlePassPopUpRoute::routeActive || !manager->isBattlePassActive()) co_return;
    co_await manager->activeBattlePass->startBattlePassRoute(MergeBattlePassRoutePlacement::OnStickerClick, gameRunner);
}

// ---- The charge ---------------------------------------------------------------------------------------------------

void BattlePassButton::showWarmUp()
{
    stageProgressLabel->setText(Translation::_("Charging"));
    stateLayout->setState(BattlePassButtonState::Gray);
    pointsProgress->setValue(1);
    // The handler goes in before the timer starts, so that it is in place even if the charge time
    // is already over.
    battlePassBackwardTimer->signalOnTimeUp.subscribe(childContext, [this] { chargedBattlePass(); });
    battlePassBackwardTimer->startTimer(manager->activeBattlePass->getBattlePasChargeEndTime());
}

// The pop-up waits in the scene's queue, so that it doesn't break into a tutorial or another pop-up.
void BattlePassButton::chargedBattlePass()
{
    GameScene::activeScene()->planInGameRoute(
        "BattlePassButton_charged", context, [self = Ref(this)] { return self->openMainPopUp(); });
    showBattlePassStarted();
}

// ---- The running pass ---------------------------------------------------------------------------------------------

void BattlePassButton::showBattlePassStarted()
{
    stateLayout->setState(BattlePassButtonState::Default);
    // This has to be set before the updateProgress call at the end, which does nothing while it is
    // false.
    isBattlePassCharged = true;
    // Drops the warm-up's handler before the same signal gets its new one. Otherwise the end of
    // the pass would run chargedBattlePass again and double the subscriptions below.
    childContext->unsubscribeAll();

    manager->signalOnBattlePassFinish.subscribe(context, [this] { object()->setActive(false); });
    manager->signalOnBattlePassStart.subscribe(context, [this] { object()->setActive(true); });
    manager->signalOnProgressUpdate.subscribe(context, [this] { updateProgress(0); });
    manager->readyToTakeRewards.subscribe(context, [this](int count) { attentionIcon(count); });
    battlePassBackwardTimer->signalOnTimeUp.subscribe(childContext, [this] { manager->requestSceneRoute(); });
    updateProgress(0);
}

int BattlePassButton::getCurrentCount()
{
    return isBattlePassCharged ? manager->currentProgress() : 0;
}

Template BattlePassButton::flyingPrizePrefab() const
{
    return FlyingPrizes::of(Icon::BattlePassPoint);
}

void BattlePassButton::updateProgress(int newCount)
{
    // Landed points come here through updateDisplay in either phase. During the charge the label
    // and the timer belong to the warm-up and must stay as they are.
    if (!isBattlePassCharged || !manager->activeStatus()) return;
    showPoints(getCustomCalculationNewCount(newCount, manager->currentProgress()));

    if (manager->getCurrentStage() >= 0 && manager->readyToTakeRewards.value() > 0 && object()->active()) {
        // The old routine is stopped first, or it would hide the arrow before the new five seconds
        // are over.
        showArrow.stop();
        showArrow = object()->startRoutine(showArrowForAWhile());
    }
    // This comes last: a time that is up may end the pass, and this button with it.
    battlePassBackwardTimer->startTimer(manager->activeBattlePass->getBattlePasEndTime());
}

void BattlePassButton::showPoints(int shownCount)
{
    const auto shareOf = [](int part, int whole) { return static_cast<float>(part) / static_cast<float>(whole); };
    const int stage = manager->getCurrentStage();
    // Initial rewards count as a reward but not as a stage. With 11 rewards, one of them initial,
    // there are 10 stages, and a current stage of 4, counted from 0, fills the bar to 5/10.
    const int stages = manager->getRewardQuantity() - (manager->activeBattlePass->hasInitialRewards() ? 1 : 0);
    stagesProgressBar->setValue(shareOf(stage + 1, stages));

    // A finished pass leaves here, before the lookups for a next stage.
    if (manager->isBattlePassDone()) {
        stageProgressLabel->setText(Translation::_("Completed"));
        pointsProgress->setValue(1);
        return;
    }
    // The label counts from the start of the pass, the bar from the start of the stage. With
    // stages at 100 and 250 points and 175 shown, the label reads 175/250 and the bar stands at
    // 75/150, which is half.
    const int next = manager->getNeededPointsForStage(manager->getNextStageId());
    const int base = stage >= 0 ? manager->getNeededPointsForStage(stage) : 0;
    stageProgressLabel->setText(fmt::format("{0}/{1}", std::min(shownCount, next), next));
    pointsProgress->setValue(shareOf(shownCount - base, next - base));
}

void BattlePassButton::attentionIcon(int count)
{
    if (count < 1)
        animatedIcon->disableAnimations();
    else
        animatedIcon->runPulseAnimation(AnimatedIconState::Ready);
}

// Hiding the button ends the routine that would take the arrow away.
void BattlePassButton::disabled()
{
    if (arrow) arrow->setActive(false);
}

Routine BattlePassButton::showArrowForAWhile()
{
    arrow->setActive(true);
    co_yield Routine::Seconds{5};
    arrow->setActive(false);
}

}
