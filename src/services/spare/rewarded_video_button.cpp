/*
 * Fades a button according to its owner's switch and the supply of videos, and decides what a tap
 * does. The button itself stays enabled while faded, so that a tap can still be answered.
 */
#include "services/spare/rewarded_video_button.h"

#include "runtime/spare/merge_behavior_subjects.h"
#include "runtime/subjects/scene_context.h"
#include "services/ads/rewarded_video_manager.h"

namespace quarrytide {

void RewardedVideoButton::start()
{
    const auto myContext = object()->getOrAddComponent<RootSubjectContext>();
    const auto canBeClicked = MergeBehaviorSubjects::merge(isEnabled.getReadonly(),
        GameRewardedVideo::Manager().videoAvailability.getReadonly(),
        [](bool enabled, bool available) { return enabled && available; });
    // Needed before subscribing, since a behavior subject reports its present value at once and
    // setAvailability then uses the button.
    if (!button) button = object()->component<Button>();
    canBeClicked.subscribe(myContext, [this](bool available) { setAvailability(available); });
    button->onClick.AddListener(this, &RewardedVideoButton::onClick);
    button->setEnabled(true);
}

void RewardedVideoButton::onClick()
{
    // Asks again at the tap itself. A missing video is reported even if the owner has switched the
    // button off; with a video ready, a switched-off button does nothing.
    if (!GameRewardedVideo::Manager().isReadyToShow())
        GameRewardedVideo::Viewer().showNoVideoFillRateToast();
    else if (isEnabled.value())
        signalOnClick.Invoke();
}

void RewardedVideoButton::setAvailability(bool available)
{
    setButtonAlpha(available ? 1 : 0.7f);
}

void RewardedVideoButton::setButtonAlpha(float alpha)
{
    const Color color{1, 1, 1, alpha};
    button->look(Button::State::Normal).color = color;
    button->look(Button::State::Hover).color = color;
}

}
