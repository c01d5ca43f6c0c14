/*
 * Counts the callers that need the busy sign and keeps the rings going from the first show() to
 * the last hide(). The first show() starts the tweens, and the active scene is held through a
 * lock. The last hide() returns the lock at once and shrinks the outer ring; coolDown() puts the
 * object to sleep when that tween ends. A show() during the shrinking starts the rings anew, so
 * coolDown() looks at the count again.
 */
#include "shell/scenes/loading_overlay.h"

#include "runtime/util/scene_object_extensions.h"
#include "shell/scenes/game_scene.h"
#include "shell/widgets/back_overlay.h"

namespace quarrytide {

namespace {
// 810 degrees are two and a quarter turns, so each round ends a quarter turn on from where it
// began.
constexpr float turnSeconds = 2, turnDegrees = 810;
constexpr float growSeconds = 0.8f, shrinkSeconds = 0.3f;
}

void LoadingOverlay::created()
{
    if (shown == 0) object()->setActive(false);
    if (loadingOuter) loadingOuter->setScale({0, 0});
}

void LoadingOverlay::show()
{
    object()->setActive(true);
    if (!loadingOuter || !tween || !panel || !overlay) return;
    // If no scene was active at the first show(), a later one takes the lock.
    if (!currentLock)
        if (const auto scene = GameScene::activeScene())
            currentLock =
                scene->block(SceneObjectExtensions::getContext(*this), "LoadingOverlay_Show_" + object()->name());
    if (shown == 0) startRings();
    ++shown;
}

void LoadingOverlay::startRings()
{
    object()->setActive(true); // its first activation has put it to sleep again
    loadingOuter->object()->setActive(true);
    tween->stopAllActions(loadingInner);
    tween->stopAllActions(loadingOuter);
    panel->depth = GameScene::TopMostDepth();
    tween->runAction(loadingInner,
        UTweenAction::RepeatForever(
            UTweenAction::Ease(Easing::EaseInOut(), UTweenAction::RotateBy(turnSeconds, turnDegrees))));
    tween->runAction(loadingOuter, UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(growSeconds, 1)));
    overlay->show();
}

void LoadingOverlay::hide()
{
    // With two callers, the first hide() brings 2 down to 1 and the sign stays; the second reaches
    // 0 and goes on. A call at 0 is ignored, so the count never turns negative.
    if (shown == 0 || --shown > 0) return;
    if (currentLock) std::exchange(currentLock, {}).unlock();
    overlay->hide();
    tween->stopAllActions(loadingOuter);
    tween->runAction(loadingOuter,
        UTweenAction::Ease(Easing::EaseOutBack(), UTweenAction::ScaleTo(shrinkSeconds, 0))
            ->then(UTweenAction::CallFunc([self = Ref(this)] {
                if (self) self->coolDown();
            })));
}

void LoadingOverlay::coolDown()
{
    if (shown > 0) return;
    tween->stopAllActions(loadingInner);
    tween->stopAllActions(loadingOuter);
    loadingOuter->setScale({0, 0});
    loadingOuter->object()->setActive(false);
    object()->setActive(false);
}

}
