#include "tutorials/widgets/tutorial_girl.h"

#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

Ref<UTweenManager> TutorialGirl::tween() const
{
    return object()->getOrAddComponent<UTweenManager>();
}

Ref<UTweenable> TutorialGirl::node() const
{
    if (const auto present = object()->component<UTweenable>()) return present;
    const auto added = object()->addComponent<UTweenable>();
    added->AnchoredUIWidgetMode = true;
    return added;
}

// A message may be hidden again in the very frame in which it was first shown.
void TutorialGirl::start()
{
    if (!isHidden) grow();
}

void TutorialGirl::show()
{
    isHidden = false;
    object()->setActive(true);
    grow();
}

void TutorialGirl::grow()
{
    tween()->stopAllActions(node());
    node()->setScale({0.02f, 0.02f});
    tween()->runAction(node(), UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(0.7f, 1)));
}

void TutorialGirl::hide(std::function<void()> callback)
{
    isHidden = true;
    tween()->stopAllActions(node());
    const auto shrink = UTweenAction::ScaleTo(0.15f, 0);
    if (callback) shrink->then(UTweenAction::CallFunc(std::move(callback)));
    tween()->runAction(node(), shrink);
}

}
