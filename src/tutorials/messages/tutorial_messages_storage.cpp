/*
 * Keeps one tutorial's messages by step name and swaps the visible one. moveToStep drops the old
 * message with its listeners, looks up the new one, wires its controls through leadOn and shows
 * it. The showing context and lastStep belong together: hideLastStep clears both.
 */
#include "tutorials/messages/tutorial_messages_storage.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/widget.h"
#include "shell/widgets/back_overlay.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/framework/tutorial_base.h"
#include "tutorials/widgets/tutorial_girl.h"

#include <algorithm>

namespace quarrytide {

Ref<Widget> TutorialMessagesStorage::getWidget()
{
    if (!storageWidget) storageWidget = object()->getOrAddComponent<Widget>();
    return storageWidget;
}

const TutorialStepInformation* TutorialMessagesStorage::getInfoForStep(const std::string& stepId) const
{
    const auto found = std::ranges::find(steps, stepId, &TutorialStepInformation::stepId);
    return found == steps.end() ? nullptr : &*found;
}

Ref<Widget> TutorialMessagesStorage::getCurrentStepWidget() const
{
    return lastStep ? lastStep->object()->component<Widget>() : nullptr;
}

Ref<SceneObject> TutorialMessagesStorage::continueButton() const
{
    return lastStep && lastStep->continueButton ? lastStep->continueButton->object() : nullptr;
}

void TutorialMessagesStorage::moveToStep(const std::string& stepId, Ref<TutorialBase> tutorialBase,
    bool assignMoveToNextStep, const std::optional<SignalVoid>& signalToMoveNextStep)
{
    // This comes before the lookup, so an unknown name still takes the current message away and
    // puts none in its place.
    hideLastStep();
    const auto* info = getInfoForStep(stepId);
    if (!info) return;
    lastStep = info->informationRoot;

    constexpr auto moveOn = &TutorialBase::moveToNextStep;
    // The extra signal is wired only along with the continue button. Without a button, or with
    // assignMoveToNextStep false, it is ignored, while the skip button and the overlay work
    // regardless of that flag.
    if (lastStep->continueButton && assignMoveToNextStep) {
        leadOn(lastStep->continueButton->signalOnClick, tutorialBase, moveOn);
        if (signalToMoveNextStep) leadOn(*signalToMoveNextStep, tutorialBase, moveOn);
    }
    if (lastStep->skipButton) leadOn(lastStep->skipButton->signalOnClick, tutorialBase, &TutorialBase::skip);
    if (lastStep->blackOverlay) leadOn(lastStep->blackOverlay->signalOnClick, tutorialBase, moveOn);
    lastStep->show();
}

void TutorialMessagesStorage::hideLastStep()
{
    // With the listeners gone first, a tap during the hide leads nowhere. lastStep is emptied
    // before hide is called, so the getters report no message while the old one is still on its
    // way out.
    showing->unsubscribeAll();
    if (const auto message = std::exchange(lastStep, {}))
        message->hide([message] { message->object()->setActive(false); });
}

// The message goes with the first control that is used. A double tap can't skip a step, and no button stays behind that
// has done its work.
void TutorialMessagesStorage::leadOn(
    const SignalVoid& signal, Ref<TutorialBase> tutorial, void (TutorialBase::*action)())
{
    signal.AddListener(showing, [this, tutorial, action] {
        hideLastStep();
        if (tutorial) (tutorial.get()->*action)();
    });
}

}
