/*
 * Keeps a displayed number in step with a real amount while rewards fly towards it. Normally
 * updateCount() sets the number, less what is held back. Between enableAnimationMode() and
 * disableAnimationMode() it does nothing, and subtractCount() and addCount() move the number
 * instead.
 */
#include "shell/widgets/consumable_auto_update.h"

#include "shell/tools/sound_manager.h"

#include <algorithm>

namespace quarrytide {

namespace {
// A player may spend a reward before it flies. Then less is left than what is still to land.
int amountInFlight(int count)
{
    // Only the drawn number is limited; displayedCount may go below 0. With 20 shown, subtracting
    // 30 stores -10 and draws 0, and when 30 have landed it is 20 again.
    return std::max(count, 0);
}
}

// ---- Flying pieces --------------------------------------------------------------------------------------------------

void ConsumablePrizeFlyingPiece::onAnimationStarted()
{
    if (!animationViewer || !animationClip) return;
    animationViewer->setClip(animationClip);
    animationViewer->loop();
}

void ConsumablePrizeFlyingPiece::onAnimationFinished()
{
    if (sound) SoundManager::playEffectOnce(sound, 150, 1);
}

// ---- Counters -------------------------------------------------------------------------------------------------------

void ConsumableAutoUpdate::refresh()
{
    updateCount(customCalculation ? 0 : getCurrentCount());
}

void ConsumableAutoUpdate::updateCount(int count)
{
    // With 50 owned and 20 held back, 30 is shown. A negative count is stored as it is and not
    // drawn.
    const int toShow = count < 0 ? count : count - heldBack;
    if (animationModeRequests > 0 || toShow == displayedCount) return;
    displayedCount = toShow;
    if (count >= 0) refreshDisplay();
}

void ConsumableAutoUpdate::refreshDisplay()
{
    updateDisplay(amountInFlight(displayedCount));
}

void ConsumableAutoUpdate::holdBack(int count)
{
    heldBack += count;
    refresh();
}

void ConsumableAutoUpdate::enableAnimationMode()
{
    if (animationModeRequests == 0) refresh(); // the flight starts from the real amount
    ++animationModeRequests;
}

void ConsumableAutoUpdate::disableAnimationMode()
{
    // The request is taken off before refresh(), which would have no effect while one is left.
    if (animationModeRequests-- != 1) return;
    refresh();
    if (!customCalculation) return;
    subtractCustom = 0; // Nothing is under way any more, whatever the flights have added up to.
    // With customCalculation, refresh() passes 0 each time and mostly finds nothing changed, so
    // the display is updated directly.
    updateDisplay(0);
}

void ConsumableAutoUpdate::subtractCount(int count)
{
    if (customCalculation) {
        subtractCustom = count;
        updateDisplay(0);
        return;
    }
    if (animationModeRequests == 1) displayedCount -= count; // a second flight starts from what the first one shows
    refreshDisplay();
}

void ConsumableAutoUpdate::addCount(int count)
{
    if (!customCalculation) displayedCount += count;
    updateDisplay(customCalculation ? count : amountInFlight(displayedCount));
    showPulseAnimation();
}

void ConsumableAutoUpdate::showPulseAnimation()
{
    if (!tween || !tweenNode) return;
    // Otherwise a second landing within the quarter second of a pulse would have two actions
    // working on the same scale.
    tween->stopAllActionsByField(tweenNode, UTweenAction::Field::Scale);
    tween->runAction(tweenNode, UTweenAction::ScaleTo(0.1f, 1.2f)->then(UTweenAction::ScaleTo(0.15f, 1)));
}

Ref<IConsumablePrizeFlyingPiece> ConsumableAutoUpdate::createPrizePiece()
{
    if (!object() || !object()->parent()) return {};
    const Template piece = flyingPrizePrefab();
    if (!piece) {
        logException("[Caught] flyingPrizePrefab is missing");
        return {};
    }
    return piece.instantiate<IConsumablePrizeFlyingPiece>(object()->parent());
}

}
