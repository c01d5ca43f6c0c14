/*
 * Runs a card with a countdown and chooses the speed-up that it offers. setEndTimeFromMergeItem()
 * and setEndTime() start the digits, and the timer's updates then call onTimerUpdate(), which
 * prefers the free button, then crystals, then the ad icon or the plain timer. The subscription
 * has a child context of its own, so it can be dropped without touching what else hangs on the
 * pointer's context. While the animation of a shortened timer runs, isAnimationRunning keeps
 * onTimerUpdate() and setEndTimeFromMergeItem() from changing the layout.
 */
#include "world/pointers/timer_item_pointer.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "board/view/pointer_button_click_handler.h"
#include "engine/core/clock.h"
#include "engine/core/waits.h"
#include "runtime/subjects/subject_extensions.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/arrow_type.h"
#include "world/board_view/cell_content_renderer.h"
#include "world/board_view/merge_item_animation_type.h"
#include "world/pointers/animated_timer_icon.h"
#include "world/pointers/centered_timer.h"
#include "world/pointers/footprint_offset.h"
#include "world/pointers/part_depth.h"

namespace quarrytide {

void TimerItemPointer::init(Ref<ISubjectContext> context, Ref<CellContentRenderer> parent, const ItemPointerInfo& info)
{
    ItemPointer::init(context, parent, info);
    object()->setLocalPosition(footprintOffset(currentItem().size, getCorrectPopUpHeight(info.parentHeight, 1)));
    // A flow awaits the running digits, so they must not stand still when the pointer is hidden meanwhile.
    centeredTimer->tween = parent->renderingApi()->tween();
    if (crystalButtonClickHandler)
        crystalButtonClickHandler->onClick.AddListener(this, &TimerItemPointer::onCrystalButtonTapped);
}

void TimerItemPointer::show()
{
    ItemPointer::show();
    // hide() has dropped the subscription, so a pointer that is shown again needs a new one while
    // its time is still running.
    if (currentContent && currentContent->lastItemRespawn >= BackendTime::Now()) subscribeToUpdates();
}

void TimerItemPointer::hide()
{
    ItemPointer::hide();
    unsubscribeFromUpdates();
    if (parent()) parent()->destroyHintArrow();
}

void TimerItemPointer::setDepth(int basicDepth)
{
    ItemPointer::setDepth(basicDepth);
    // The captions go well above the rest of the card: a basic depth of 20 puts them at 30 and the
    // timer's sprite at 31.
    if (button) setPartDepth(button->label, basicDepth + 10);
    setPartDepth(timerSprite, basicDepth + 11);
    setPartDepth(centeredTimer, basicDepth);
    if (!crystalButton) return;
    setPartDepth(crystalButton->label, basicDepth + 10);
    setPartDepth(crystalButton->rightIconPlace, basicDepth + 10);
}

// ---- The countdown --------------------------------------------------------------------------------------------------

void TimerItemPointer::setEndTimeFromMergeItem(bool canSpeedUpForRv)
{
    // Stored before the early returns, because a later onTimerUpdate() reads it even if the
    // countdown itself is left alone.
    canSpeedUp = canSpeedUpForRv;
    if (isAnimationRunning) return;
    const BackendTime endTime = currentContent->lastItemRespawn;
    if (endTime <= BackendTime::Now()) return changeLayout(TimerPointerLayout::Clear);
    // The same end time leaves the digits and the subscription as they are, so repeated calls
    // don't restart the countdown.
    if (isCountingTo(endTime)) return;

    centeredTimer->setSavedTime(endTime);
    // Has to be set before onTimerUpdate() below, which reads it to choose the layout.
    isBuildingItem = MergeRules::hasBuildingLogic(currentContent);
    // The starting layout. The last call of this method replaces it at once if a speed-up applies,
    // without waiting for the timer's next update.
    changeLayout(TimerPointerLayout::OnlyTimer);
    countDownTo(endTime);
    onTimerUpdate();
}

void TimerItemPointer::setEndTime(BackendTime endTime, bool canSpeedUpForRv)
{
    canSpeedUp = canSpeedUpForRv;
    if (!isCountingTo(endTime)) countDownTo(endTime);
}

bool TimerItemPointer::isCountingTo(BackendTime endTime) const
{
    return centeredTimer->timer->isSet() && centeredTimer->isEqualSavedTime(endTime);
}

void TimerItemPointer::countDownTo(BackendTime endTime)
{
    centeredTimer->initTimer(endTime, TimeFormatType::FullDigits);
    subscribeToUpdates();
}

void TimerItemPointer::subscribeToUpdates()
{
    // Dropping the old subscription first keeps one update from calling onTimerUpdate() twice, as
    // both show() and countDownTo() come through here.
    unsubscribeFromUpdates();
    timerUpdateContext = SubjectExtensions::createChildContext(context());
    centeredTimer->timer->signalOnTimerUpdate.subscribe(timerUpdateContext, [this] { onTimerUpdate(); });
}

void TimerItemPointer::unsubscribeFromUpdates()
{
    if (timerUpdateContext) timerUpdateContext->unsubscribeAll();
}

// ---- The speed-up on offer ------------------------------------------------------------------------------------------

void TimerItemPointer::onTimerUpdate()
{
    using enum TimerPointerLayout;
    if (isAnimationRunning) return;
    // What counts is the time that is left. This test comes first, so the free button wins even
    // while crystals are on offer.
    if (currentContent->lastItemRespawn.timeSince(BackendTime::BackendNow()) <= FREE_SPEED_UP_TIME) {
        changeLayout(WithButton);
    } else if (showCrystalSpeedUp) {
        changeLayout(WithCrystalsButton);
        // The price is asked for again at each update, so the button follows it while the time
        // runs down.
        const int price = gameRunner()->mergeMechanics->getSpecialItemSpeedUpPrice(currentContent);
        if (crystalButton) crystalButton->setButtonText(std::to_string(price));
    } else if (isBuildingItem) {
        changeLayout(canSpeedUp ? WithAdIcon : OnlyTimer);
    }
}

void TimerItemPointer::changeLayout(TimerPointerLayout newLayout)
{
    using enum TimerPointerLayout;
    _curLayout = newLayout;
    layout->setState(newLayout);
    if (animatedTimerIcon && newLayout != Clear && newLayout != WithCrystalsButton)
        animatedTimerIcon->launchAnimation();
}

void TimerItemPointer::showCrystalButton()
{
    // A repeated request renews this moment, and with it the wait in onCrystalButtonTapped(). The
    // flag below keeps it from starting a second flow beside the running one.
    offeredAt = Clock::gameSeconds();
    if (!showCrystalSpeedUp) forget(offerCrystals());
}

// The button may come up under the hand of a player who still taps for a worker, and it pays at once.
void TimerItemPointer::onCrystalButtonTapped()
{
    constexpr double secondsToNotice = 1;
    // A tap 0.4 seconds after the offer is ignored, and one after 1.5 seconds is reported. At
    // exactly 1 second it is still too early.
    if (Clock::gameSeconds() - offeredAt > secondsToNotice) onCrystalButtonClick.emit(cellCoordinates());
}

Task<> TimerItemPointer::offerCrystals()
{
    // Set before onTimerUpdate(), which would otherwise not choose the layout with the crystals.
    showCrystalSpeedUp = true;
    onTimerUpdate();
    parent()->createHintArrow(ArrowType::ItemAndNearPointer);
    co_await delay(CRYSTAL_OFFER_TIME);
    showCrystalSpeedUp = false;
    if (parent()) parent()->destroyHintArrow();
}

// ---- A timer that was shortened -------------------------------------------------------------------------------------

Task<> TimerItemPointer::playAnimationAsync(MergeItemAnimationType type, float, BackendTime endTime)
{
    // Other types of animation finish at once without touching the timer.
    if (type == MergeItemAnimationType::itemPopUpTimerDecreasing) co_await showTimerDecreasing(endTime);
}

Task<> TimerItemPointer::showTimerDecreasing(BackendTime endTime)
{
    // The animation takes over the digits from here, so the regular countdown must not run on
    // beneath it.
    centeredTimer->timer->stopTimer();
    isAnimationRunning = true;
    co_await centeredTimer->showTimerDecreasingAnimation(endTime);
    isAnimationRunning = false;
    if (!exists()) co_return;
    centeredTimer->setSavedTime(currentContent->lastItemRespawn);
    // The countdown goes on from the shortened time, and canSpeedUp is cleared, so a building
    // item's next plain layout has no ad icon.
    setEndTime(endTime, false);
}

}
