/*
 * Plays a dialog in a bubble that follows an object on the map. startDialog leads through
 * startAnimation to showNextPhrase, and each phrase sets a timer for the next, until hide fades
 * the bubble out and onHidden reports the end. stage numbers the pending step, so setting a new
 * one or hiding cancels the last. A dialog that is replaced by a new one has its callback told
 * false.
 */
#include "popups/dialogs/floating_dialog_viewer.h"

#include "engine/core/numbers.h"
#include "engine/scene/camera.h"
#include "popups/dialogs/m_dialog_phrase_parser.h"
#include "popups/dialogs/ser_dialog.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/gg_button.h"
#include "world/iso/iso_input.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

void FloatingDialogViewer::start()
{
    dialogCamera = Camera::drawing(object()->layer());
    skipButton->signalOnClick.AddListener(this, &FloatingDialogViewer::onSkip);
    updatePosition();
}

void FloatingDialogViewer::setDepth(int depth)
{
    object()->component<Panel>()->depth = depth;
}

void FloatingDialogViewer::after(float seconds, void (FloatingDialogViewer::*step)())
{
    tween->delayTime(seconds, [self = Ref(this), startedIn = ++stage, step] {
        if (self && self->stage == startedIn) (*self.*step)();
    });
}

void FloatingDialogViewer::tellCallback(bool success)
{
    if (dialogCallback) std::exchange(dialogCallback, {})(success);
}

// ---- The course of a dialog ---------------------------------------------------------------------------------------

void FloatingDialogViewer::startDialog(Own<SerDialog> dialog, Ref<IsoTransform> follow, CallbackSuccess callback)
{
    // updatePosition switches the object off while nothing is shown, so it is switched on again
    // here.
    object()->setActive(true);
    tellCallback(false);
    tween->stopAllActions(panel); // The end of an older dialog's fade must not end this one.
    activeDialog = std::move(dialog);
    activePhrase = 0;
    dialogCallback = std::move(callback);
    followTransform = follow;
    isShown = true;
    isHiding = false;
    signalOnDialogStarted.Invoke();
    dialogTextLabel->text.clear();
    after(0.1f, &FloatingDialogViewer::startAnimation);
}

void FloatingDialogViewer::startAnimation()
{
    tween->runAction(panel, UTweenAction::FadeToWidget(0.2f, 1));
    showNextPhrase();
}

void FloatingDialogViewer::onSkip()
{
    // Taps do nothing in the short delay before the first phrase, while activePhrase is 0, and
    // during the fade-out.
    const bool showsPhrase = activeDialog && activePhrase > 0 && !isHiding;
    if (showsPhrase) showNextPhrase();
}

void FloatingDialogViewer::showNextPhrase()
{
    if (activePhrase < activeDialog->phrases.size())
        showPhrase(activeDialog->phrases[activePhrase++]);
    else
        hide(SMOOTH_HIDING_DURATION);
}

void FloatingDialogViewer::showPhrase(const SerDialogPhrase& phrase)
{
    constexpr float secondsPerLetter = 0.1f;
    const MDialogPhraseParser parsed(phrase, MDialogPhraseParser::Mode::LabelCodes);
    dialogTextLabel->text = parsed.getFullPhrase();
    const Vector2 size = dialogTextLabel->printedSize() + Vector2{80, 60};
    dialogBackground->setSize(roundHalfEven(size.x), roundHalfEven(size.y));
    // A phrase of 30 letters stays for 3 seconds. When a tap moves on sooner, the next phrase's
    // timer cancels this one.
    after(secondsPerLetter * static_cast<float>(parsed.getLength()), &FloatingDialogViewer::showNextPhrase);
    updatePosition();
}

void FloatingDialogViewer::stopDialogs(float hideDuration)
{
    activeDialog.reset();
    dialogTextLabel->text.clear();
    hide(hideDuration);
}

void FloatingDialogViewer::hide(float duration)
{
    ++stage;
    isHiding = true;
    tween->stopAllActions(panel);
    tween->runAction(
        panel, UTweenAction::FadeToWidget(duration, 0)->then(UTweenAction::CallFunc([this] { onHidden(); })));
}

void FloatingDialogViewer::onHidden()
{
    signalOnDialogFinished.Invoke();
    isShown = false;
    activeDialog.reset();
    // This comes last because the callback may start a dialog, whose isShown and activeDialog the
    // lines above would otherwise clear.
    tellCallback(true);
}

// ---- The bubble's place -------------------------------------------------------------------------------------------

void FloatingDialogViewer::updatePosition()
{
    // Without an object to follow, the bubble fades out, and isHiding keeps further calls from
    // starting that fade anew.
    if (!isShown)
        object()->setActive(false);
    else if (followTransform)
        placeBubble();
    else if (!isHiding)
        hide(SMOOTH_HIDING_DURATION);
}

// The bubble floats above its object, pushed diagonally towards the middle of the zone.
void FloatingDialogViewer::placeBubble() const
{
    constexpr float diagonal = std::numbers::sqrt2_v<float> / 2;
    const auto bubble = dialogBackground->object();
    const Vector2 half = Vector2{dialogBackground->rect().width, dialogBackground->rect().height} / 2;
    const Vector2 low = dialogAllowedZone->object()->localPosition();
    const Vector2 high = low + Vector2{dialogAllowedZone->rect().width, dialogAllowedZone->rect().height};
    const Vector2 middle = (low + high) / 2;

    const Vector2 source = input->convertMapToScreenCoordinates(followTransform, dialogCamera, bubble->parent());
    const Vector2 direction{source.x > middle.x ? -diagonal : diagonal, source.y > middle.y ? -diagonal : diagonal};
    // At zoom 2 the distances are halved. From a zoom of about 3.3 on they stay at 0.3 of their
    // size.
    const float nearness = std::max(0.3f, 1 / input->getCameraZoom());
    // At zoom 1 and with half sizes of 200 and 50, an object to the left of the middle and below
    // it has its bubble moved by 0.707 * 600 = 424 across and 200 + 0.707 * 150 = 306 up.
    const float x = source.x + direction.x * (400 * nearness + half.x);
    const float y = source.y + 200 * nearness + direction.y * (100 * nearness + half.y);
    // The upper bound is applied last, so a bubble larger than the zone ends up against the zone's
    // high edge.
    bubble->move({std::min(std::max(x, low.x + half.x), high.x - half.x),
        std::min(std::max(y, low.y + half.y), high.y - half.y)});
}

}
