#include "tutorials/widgets/tutorial_girl.h"

#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "shell/text/ui_rich_label.h"
#include "shell/tween/tween_manager.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

namespace {
PerRun<Ref<TutorialGirl>> latestMessage;
}

std::optional<Rect> TutorialGirl::coveredArea()
{
    const Ref<TutorialGirl> message = *latestMessage;
    if (!message || message->isHidden || !message->object()->active()) return {};
    const auto bubble = message->object()->component<Widget>();
    if (!bubble) return {}; // The bubble of an older panel stands elsewhere.
    const auto corners = bubble->worldCorners();
    return Rect{corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
}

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
    *latestMessage = this;
    tween()->stopAllActions(node());
    node()->setScale({0.02f, 0.02f});
    makeRoomForWords();
    tween()->runAction(node(), UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(0.7f, 1)));
}

// A strip stays low, and a bubble beside a button keeps the size that its tutorial gives it. Their text shrinks.
void TutorialGirl::makeRoomForWords()
{
    const auto bubble = object()->component<Widget>();
    if (!canGrow || bubble->anchors.any()) return;
    label->heightFollowsText = true;
    const int wanted = roundToInt(label->printedSize().y);
    label->heightFollowsText = false;
    bubble->height = std::max(leastHeight, wanted + heightAroundWords);
    for (const auto& part : object()->componentsInChildren<Widget>())
        if (part != bubble) part->updateAnchors();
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
