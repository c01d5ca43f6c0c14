/*
 * Shows the stages of a battle pass, sells the royal ticket and winds the pass down when its time
 * is up. init fills the pop-up from its Params and then either wires the buttons and the timer or,
 * if the time is up already, locks everything. The end sequence, showEndAnimation, starts once the
 * pop-up has moved in or when the timer runs out later. It waits for open ticket business, makes a
 * last offer, hands out what is left and closes. The tasks kept in ticketOffer and royalPurchase
 * are its link to the buttons.
 */
#include "events/battle_pass/screens/main_battle_pass_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/rewards/currency_prizes_viewer.h"
#include "engine/ui/table.h"
#include "events/battle_pass/battle_pass_gift_route.h"
#include "events/battle_pass/battle_pass_manager.h"
#include "events/battle_pass/i_battle_pass_event.h"
#include "events/battle_pass/screens/battle_pass_buyout_offer.h"
#include "events/battle_pass/screens/battle_pass_golden_ticket.h"
#include "events/battle_pass/screens/battle_pass_info.h"
#include "events/battle_pass/screens/singular_bp_stage.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/composition/world_icon_storage.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <utility>

namespace quarrytide {

Task<bool> MainBattlePassPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<MainBattlePassPopUp> callback)
{
    return show<MainBattlePassPopUp>(parent, initThen(callback, params));
}

void MainBattlePassPopUp::init(Params params)
{
    currentParams = std::move(params);
    const IBattlePassEvent& event = *currentParams.bpEvent;
    manager = event.connectedManager();
    popUpTitle->setText(event.battlePassDisplayName());
    // The manager must be set by now, since initPrizes ends by filling the bars from its progress.
    initPrizes();
    placementStyle->setState(currentParams.placement);
    battlePassType->setState(event.battlePassType());
    manager->signalOnProgressUpdate.subscribe(context, [this] { refreshInstantiated(); });

    // After the end no button or timer is wired. The stages can't be tapped either, because the
    // end sequence collects their rewards itself.
    if (isTimeUp()) {
        showAsEnded();
        for (const auto& stage : instantiatedStages) stage->disableButtons();
        return;
    }
    buyRoyalButton->signalOnClick.AddListener(this, [this] { forget(buyRoyal()); });
    // The task is kept so that the end sequence can wait for an offer that is still open.
    infoButton->signalOnClick.AddListener(this, [this] { forget(ticketOffer = openAboutTicket()); });
    tutorialButton->signalOnClick.AddListener(this, &MainBattlePassPopUp::openAboutBpEvent);
    bpTimer->signalOnTimeUp.subscribe(context, [this] { onEventEnded(); });
    bpTimer->startTimer(event.getBattlePasEndTime());
}

// ---- The stages ---------------------------------------------------------------------------------------------------

void MainBattlePassPopUp::initPrizes()
{
    const auto& prizes = currentParams.prizesList;
    const auto onAcquired = [this] { enableNextArrow(); };
    // A first prize that costs no points is a gift and not a stage, so it is shown with the first
    // real one. Prizes at 0, 100 and 250 points make two stages, and the one at 100 carries the
    // gift. A single prize remains a stage even at 0 points.
    const size_t first = prizes.size() > 1 && prizes.front().pointsRequired == 0 ? 1 : 0;
    for (size_t index = first; index < prizes.size(); ++index) {
        const auto stage = Template(SingularBPStage::TEMPLATE).instantiate<SingularBPStage>(stagesTable->object());
        stage->popUp = this;
        if (index == first && first > 0) stage->initInitial(prizes.front(), onAcquired);
        stage->init(prizes[index], index == first, index + 1 == prizes.size(), onAcquired);
        instantiatedStages.push_back(stage);
    }

    stagesTable->reposition();
    stagesScroll->reset();
    WidgetToolkitExtensions::addDragScrollViewColliders(stagesScroll, stagesTable->object(), true);
    stagesPanel->depth = popUpPanel->depth + 10;
    overlayPanel->depth = popUpPanel->depth + 11;
    // A new pass opens with its last stages in view. The resting position is noted before the
    // jump, for the scroll back in onPopUpFullyVisible.
    if (currentParams.placement == MergeBattlePassRoutePlacement::OnEventStart) {
        initialScrollX = stagesScroll->object()->localPosition().x;
        stagesScroll->setDragAmount({1, 0});
    }
    assignAllProgress(true);
}

void MainBattlePassPopUp::refreshInstantiated()
{
    assignAllProgress(false);
}

// The bars fill one after the other, with what the player has earned since the last look.
void MainBattlePassPopUp::assignAllProgress(bool setInitial)
{
    float delay = 0;
    for (const auto& stage : instantiatedStages) delay += assignProgress(*stage, delay, setInitial);
    // This has to follow the loop, whose bars start from the progress last seen.
    manager->progressSeen();
    setProgress();
}

float MainBattlePassPopUp::assignProgress(SingularBPStage& stage, float delay, bool setInitial)
{
    const BattlePassRewardsInfo& info = stage.rewardsInfo;
    // Stages beyond the next one are empty and add no delay.
    if (manager->getNextStageId() < info.stage) {
        stage.setProgress(0, 0, 0, 0, setInitial);
        return 0;
    }

    // Points are counted over the whole pass, so a stage starts where the one before it ends. For
    // a stage from 100 to 250, with 130 points last seen and 190 now, the bar runs from 30/150 to
    // 90/150, or 0.2 to 0.6. The returned 0.4 is added to the delay of the next bar. The clamp
    // keeps a stage passed earlier at 1 and its delay at 0.
    const int required = info.stage > 0 ? manager->getNeededPointsForStage(info.stage - 1) : 0;
    const auto shareAt = [&](int progress) {
        const auto span = static_cast<float>(info.pointsRequired - required);
        return std::clamp(static_cast<float>(progress - required) / span, 0.0f, 1.0f);
    };
    const float from = shareAt(manager->activeStatus()->lastSeenProgress), to = shareAt(manager->currentProgress());
    stage.setProgress(from, to, to - from, delay, setInitial);
    return to - from;
}

void MainBattlePassPopUp::setProgress()
{
    const int next = manager->getNeededPointsForStage(manager->getNextStageId());
    toNextReward->setText(fmt::format("{0}/{1}", std::min(manager->currentProgress(), next), next));
}

void MainBattlePassPopUp::enableNextArrow()
{
    // The first stage that takes the arrow ends the search, so a call shows one at most.
    for (const auto& stage : instantiatedStages)
        if (stage->showNextArrow()) return;
}

Task<> MainBattlePassPopUp::rewardFly(TransactionBenefit benefit, Ref<SceneObject> fromPosition)
{
    inAnimation = true;
    prizesViewer->object()->setWorldPosition(fromPosition->worldPosition());
    co_await prizesViewer->showFlyAnimationAndHide(
        benefit, *currentParams.gameRunner->worldIconStorage, DestinationPositions::Default);
    inAnimation = false;
}

void MainBattlePassPopUp::onPopUpFullyVisible()
{
    // Decides who starts the end sequence. If the time runs out before this point, onEventEnded
    // leaves it to the check below; later, onEventEnded starts it itself.
    hasMovedIn = true;
    const int currentStage = manager->getCurrentStage();
    if (isTimeUp()) {
        forget(showEndAnimation());
    } else if (currentParams.placement == MergeBattlePassRoutePlacement::OnEventStart) {
        const auto back = WidgetToolkitExtensions::tweenScrollHorizontalFor(1.5f, initialScrollX);
        tween->runAction(
            scrollNode, UTweenAction::DelayTime(0.25f)->then(UTweenAction::Ease(Easing::EaseInOutBack(), back)));
    } else if (currentStage >= 0 && currentStage < std::ssize(instantiatedStages)) {
        forget(scrollTo(instantiatedStages[currentStage], 1.5f));
        enableNextArrow();
    }
}

Task<> MainBattlePassPopUp::scrollTo(Ref<SingularBPStage> stage, float seconds)
{
    // A scroll still under way is stopped first, or two would pull at the same view.
    tween->stopAllActions(scrollNode);
    const auto scroll = WidgetToolkitExtensions::tweenScrollHorizontalFor(seconds, stagesScroll, stage->object());
    // A scroll is cut short while the pop-up is being taken apart, which only shows a frame later.
    if (!co_await UTweenTaskExtensions::runActionAsync(
            tween, scrollNode, UTweenAction::Ease(Easing::EaseOut(), scroll)))
        co_await nextFrame();
}

// ---- Offers and explanations --------------------------------------------------------------------------------------

// Whoever asks while a purchase waits in the crystals shop joins that one.
Task<> MainBattlePassPopUp::buyRoyal()
{
    if (royalPurchase.done()) royalPurchase = onBuyRoyal();
    return royalPurchase;
}

Task<> MainBattlePassPopUp::openAboutTicket()
{
    // Once the time is up, declining leads to the last-chance question. The pop-up may be gone
    // when the answer comes, so it is checked before the purchase touches it.
    const bool wantsTicket = co_await BattlePassGoldenTicket::createPopUp(parentScene(), manager, isTimeUp());
    if (wantsTicket && exists()) co_await buyRoyal();
}

Task<> MainBattlePassPopUp::buyoutNextStage()
{
    return BattlePassBuyoutOffer::createPopUp(parentScene(), manager, currentParams.gameRunner);
}

void MainBattlePassPopUp::openAboutBpEvent()
{
    BattlePassInfo::createPopUp(parentScene(), BattlePassInfo::SCENE, currentParams.bpEvent->battlePassType());
}

// ---- The end of the pass ------------------------------------------------------------------------------------------

// Closing now would lose the rewards that wait, and a ticket bought halfway through them would miss some of its own.
void MainBattlePassPopUp::showAsEnded()
{
    bpTimer->timerLabel->setText(Translation::_("Ended"));
    canBeClosed = false;
    buyRoyalButton->setEnabled(false);
}

// The time has run out under the player's eyes. No flow knows of that, so the pop-up stops the pass itself.
void MainBattlePassPopUp::onEventEnded()
{
    // A pop-up that is already closing is not locked again or drawn into the end sequence.
    if (hideStarted()) return;
    showAsEnded();
    refreshInstantiated();
    currentParams.placement = MergeBattlePassRoutePlacement::OnTimeUp;
    placementStyle->setState(currentParams.placement);
    // The pass is stopped on closing and not right away, because the last offer and the remaining
    // bars still read the active pass. Something else may have stopped it by then, hence the
    // check.
    signalOnClose.AddListener(this, [this] {
        if (manager->isBattlePassActive()) manager->stopActiveBattlePass();
    });
    if (hasMovedIn) forget(showEndAnimation());
}

// A ticket that the player is just looking at or paying for is settled first, so that it gets all of its rewards. The
// pop-up may go down with its scene during any of these waits.
Task<> MainBattlePassPopUp::showEndAnimation()
{
    // The offer is awaited before the purchase, because taking the offer may start a purchase. The
    // other way round, that one could be missed.
    co_await ticketOffer;
    co_await royalPurchase;
    // The last offer precedes the collecting, so that a stage or a ticket bought now has its
    // rewards picked up in the loop below.
    if (exists()) co_await makeLastOffer();
    if (exists()) co_await giveAdditionalRewards();

    for (const auto& stage : instantiatedStages) {
        // Each stage is tested here and again after the scroll, since the pop-up can be taken
        // apart during either wait.
        if (!stage || !stage->canBeClaimed()) continue;
        co_await scrollTo(stage, 0.5f);
        if (stage) co_await stage->forceCollect();
    }

    co_await delay(1000);
    // Lifts the lock that showAsEnded has set, now that no reward is waiting to be collected.
    canBeClosed = true;
    if (exists()) hideInitiated();
}

Task<> MainBattlePassPopUp::makeLastOffer()
{
    // There is one offer at most: the next stage while some are left, the ticket if all stages are
    // done without it, and nothing if both are had.
    if (!manager->isBattlePassDone()) return buyoutNextStage();
    return manager->isRoyalActive() ? finishedTask() : openAboutTicket();
}

// The pass stops with this pop-up, and a stage may have been reached since it opened, or have just been bought.
Task<> MainBattlePassPopUp::giveAdditionalRewards()
{
    if (currentParams.bpEvent->additionalRewardAvailable())
        co_await BattlePassGiftRoute::giveAdditionalPrize(currentParams.bpEvent, currentParams.gameRunner);
}

}
