/*
 * Books toasts half a second or more apart and animates each until it is removed. showToast()
 * reserves a start time and puts a delay on the tween manager, which then calls
 * startToastAnimation(). A OneAtTime toast counts from its request to its end, and others of its
 * kind are dropped meanwhile.
 */
#include "world/feedback/toast_viewer.h"

#include "engine/core/clock.h"
#include "engine/ui/panel.h"
#include "shell/tween/tween_tasks.h"
#include "world/feedback/toast_widget.h"

#include <algorithm>

namespace quarrytide {

void ToastViewer::showToast(const ToastConfig& config)
{
    if (config.displayMode == DisplayMode::OneAtTime) {
        if (toastsCount >= MAX_TOAST_COUNT) return;
        ++toastsCount;
    }
    object()->setActive(true);
    if (!tween) tween = object()->getOrAddComponent<UTweenManager>();

    const double now = Clock::gameSeconds();
    const double start = std::max(now, lastToastEndTime);
    // Three calls at second 10 start at 10, 10.5 and 11, as each booking pushes the next one back.
    lastToastEndTime = start + MIN_TIME_BETWEEN_TOASTS;
    tween->delayTime(static_cast<float>(start - now), [this, config] { startToastAnimation(config); });
    panel->depth = config.depth + ToastWidget::DEPTH_ABOVE_OWNER;
}

void ToastViewer::startToastAnimation(const ToastConfig& config)
{
    using Action = UTweenAction;
    const Template& prefab = config.sprite ? prefabImageWithMessage : prefabToastLabel;
    const auto toast = prefab.instantiate<ToastWidget>(toastStartPoint);
    toast->setMessage(config.text);
    if (config.sprite) toast->setSprite(config.sprite);

    const auto node = UTweenTaskExtensions::getTweenNode(*toast);
    const auto makeRoom = Action::CallFunc([this, mode = config.displayMode] {
        if (mode == DisplayMode::OneAtTime) --toastsCount;
    });
    // Of the 1.25 s, the first 1 s is a wait and the last 0.25 s fades the toast while it still
    // rises.
    tween->runAction(
        node, Action::DelayTime(0.8f * TOAST_DURATION)->then(Action::FadeToWidget(0.2f * TOAST_DURATION, 0)));
    tween->runAction(
        node, Action::MoveBy(TOAST_DURATION, {0, MOVE_TOAST})->then(Action::RemoveFromParent())->then(makeRoom));
}

}
