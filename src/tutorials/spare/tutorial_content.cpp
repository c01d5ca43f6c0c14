/*
 * Builds the text block and the skip button the first time they are asked for, keeps them, and
 * scales the button in and out. Both design fields are read only at that first call, so later
 * changes to them have no effect.
 */
#include "tutorials/spare/tutorial_content.h"

#include "engine/ui/widget.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"
#include "shell/widgets/candy_button.h"
#include "tutorials/widgets/tutorial_girl.h"

namespace quarrytide {

namespace {
void animateSkipButton(const CandyButton& button, const UTweenAction::Step& action)
{
    const auto node = button.object()->getOrAddComponent<UTweenable>();
    const auto tween = button.object()->getOrAddComponent<UTweenManager>();
    // Without this, a hide during the 0.7-second pop-in would leave two scalings running on one
    // button.
    tween->stopAllActions(node);
    tween->runAction(node, action);
}
}

Ref<TutorialGirl> TutorialContent::girl()
{
    if (_girl) return _girl;
    const Template& own = girlTemplates[static_cast<size_t>(textBlockDesign)];
    return _girl = (own ? own : girlTemplates.front()).instantiate<TutorialGirl>(girlPlace);
}

Ref<CandyButton> TutorialContent::skipButton()
{
    if (_skipButton) return _skipButton;
    const auto place = skipButtonPosition == SkipButtonPosition::Right ? skipPlaceRight : skipPlaceLeft;
    _skipButton = skipButtonTemplate.instantiate(place->object())->componentInChildren<CandyButton>();
    // The button starts at two percent of its size, so that the ease has something to grow from.
    _skipButton->object()->setLocalScale({0.02f, 0.02f, 1});
    animateSkipButton(*_skipButton, UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(0.7f, 1)));
    return _skipButton;
}

void TutorialContent::showTutorialArrow(bool show)
{
    tutorialArrow->object()->setActive(show);
}

void TutorialContent::hide()
{
    animateSkipButton(*skipButton(), UTweenAction::ScaleTo(0.2f, 0));
    if (!tween) girl()->hide();
    showTutorialArrow(false);
}

}
