/*
 * Shows a toast once a delay has passed. showToast makes sure that there is a tween manager and
 * leaves the rest to startToastAnimation, which picks one of two animations by the toast's type.
 * Both get their toast from createToast and run several actions side by side on its node, one of
 * which removes it at the end.
 */
#include "world/feedback/local_toast_viewer.h"

#include "engine/ui/panel.h"
#include "shell/tools/sound_manager.h"
#include "shell/tween/tween_tasks.h"
#include "world/feedback/toast_widget.h"

namespace quarrytide {

void LocalToastViewer::showToast(const LocalToastConfig& config, float delay)
{
    object()->setActive(true);
    if (!tween) tween = object()->getOrAddComponent<UTweenManager>();
    // The config is captured by value, because the caller's reference may be gone when the delay
    // ends.
    tween->delayTime(delay, [this, config] { startToastAnimation(config); });
    panel->depth = config.depth + ToastWidget::DEPTH_ABOVE_OWNER;
}

void LocalToastViewer::startToastAnimation(const LocalToastConfig& config)
{
    // A merge bonus leaves here, before the sound: the clip of its config isn't played.
    if (config.localToastType == LocalToastConfig::LocalToastType::MergeBonus) return mergeBonusAnimation(config);
    imageWithMessageAnimation(config);
    if (config.audioClip) SoundManager::playEffect(config.audioClip);
}

Ref<ToastWidget> LocalToastViewer::createToast(const Template& prefab, const LocalToastConfig& config) const
{
    const auto toast = prefab.instantiate<ToastWidget>(toastStartPoint);
    // The toast hangs below the start point, so its position has to be turned into that object's
    // own space.
    toast->setLocalPosition(toastStartPoint->toLocal(config.toastPosition));
    toast->setMessage(config.text);
    return toast;
}

void LocalToastViewer::imageWithMessageAnimation(const LocalToastConfig& config)
{
    using Action = UTweenAction;
    const auto toast = createToast(prefabImageWithMessage, config);
    toast->setSprite(config.sprite);

    const auto node = UTweenTaskExtensions::getTweenNode(*toast);
    // The toast stands for 1.2 s and fades during the last 0.3 s, so it is invisible just as the
    // move below ends and removes it.
    tween->runAction(
        node, Action::DelayTime(0.8f * TOAST_DURATION)->then(Action::FadeToWidget(0.2f * TOAST_DURATION, 0)));
    tween->runAction(node, Action::MoveBy(TOAST_DURATION, {0, MOVE_TOAST})->then(Action::RemoveFromParent()));
}

// The text leaps up, swells, and is gone before it has quite faded.
void LocalToastViewer::mergeBonusAnimation(const LocalToastConfig& config)
{
    using Action = UTweenAction;
    constexpr float whole = TOAST_DURATION_MERGE_BONUS;
    const auto node = UTweenTaskExtensions::getTweenNode(*createToast(prefabMessageMergeBonus, config));
    // With a whole of 0.8 s the text swells for 0.48 s. Shrinking would take as long again, and
    // the fade would last from 0.64 s to 1.04 s, but the removal at 0.8 s cuts both short.
    tween->runAction(node, Action::ScaleTo(0.6f * whole, 2.4f)->then(Action::ScaleTo(0.6f * whole, 1.8f)));
    tween->runAction(node, Action::DelayTime(0.8f * whole)->then(Action::FadeToWidget(0.5f * whole, 0)));
    // The rise takes 0.08 s and the wait 0.72 s, which sets the toast's life to 0.8 s.
    tween->runAction(node,
        Action::MoveBy(0.1f * whole, {0, MOVE_TOAST_MERGE_BONUS})
            ->then(Action::DelayTime(0.9f * whole))
            ->then(Action::RemoveFromParent()));
}

}
