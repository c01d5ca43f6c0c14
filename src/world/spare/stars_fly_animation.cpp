/*
 * Flies one star along a curve into the counter while a second routine lays small fading stars
 * along nearly the same curve. startFly takes hold of the counter first; the flight adds one to it
 * on landing, lets go of it and then calls the caller back. The two routines run side by side, and
 * neither waits for the other.
 */
#include "world/spare/stars_fly_animation.h"

#include "engine/ui/clip.h"
#include "engine/ui/sprite.h"
#include "shell/tween/custom_action.h"
#include "world/feedback/animation_utils.h"
#include "world/spare/stars_quantity_autoupdate.h"

#include <cmath>

namespace quarrytide {

namespace {
constexpr float starFlightDuration = 1; // s
constexpr double PAUSE_BETWEEN_STARS = 0.04; // s
constexpr float STARS_WAY_PRECISION = 0.05f; // The share of the way between two stars of the trail.
constexpr float swellingShareOfWay = 0.7f; // The stars beyond it are too near the counter, and only fade.
constexpr float wayTolerance = 0.01f; // The shares don't add up exactly.
constexpr int starDepth = 100;

// A table sprite has two widgets, and the usual fade would reach only that of its picture.
class FadeClip final : public UCustomActionComponent<FadeClip, float, ClipPlayer> {
    float readValue() override { return component->alpha; }
    void writeValue(float value) override { component->alpha = value; }
};
}

Ref<UTweenManager> StarsFlyAnimation::tween() const
{
    return object()->getOrAddComponent<UTweenManager>();
}

void StarsFlyAnimation::startFly(Params params)
{
    starsQuantity->enableAnimationMode();
    object()->startRoutine(launchStarAnimation(std::move(params)));
}

// The parameters come by value because the routine outlives the call that starts it.
Routine StarsFlyAnimation::launchStarAnimation(Params params)
{
    const Ref<SceneObject> zone = animationZone->object();
    const auto widget = star->component<Widget>();
    // The star must join the zone before its position is read, so that both ends of the curve are
    // in the zone's coordinates.
    star->setParent(zone);
    widget->depth = starDepth;

    const auto starWidth = static_cast<float>(widget->width);
    const auto counterWidth = static_cast<float>(starsGUISprite->width);
    const float targetSize = std::trunc(counterWidth * 0.86f);
    const Vector2 start = star->localPosition();
    const Vector2 counter = zone->toLocal(starsGUISprite->object()->worldPosition());
    // The star lands left of the counter's middle: for a counter 100 wide the target size is 86,
    // and the end lies 50 - 27.52 = 22.48 short of it.
    const Vector2 end{counter.x - (counterWidth * 0.5f - 0.32f * targetSize), counter.y};
    const Vector2 middle{start.x + 0.7f * params.starSize.x, start.y - 0.1f * params.starSize.y};

    const Vector2 foot{start.x, start.y - static_cast<float>(widget->height) / 2};
    const int trailSize = static_cast<int>(0.07f * starWidth);
    object()->startRoutine(showStarWay(foot, middle, end, trailSize, trailSize));

    const auto node = star->getOrAddComponent<UTweenable>();
    tween()->runAction(node, UTweenAction::RotateBy(starFlightDuration, 360));
    tween()->runAction(node, UTweenAction::ScaleTo(starFlightDuration, targetSize / starWidth));
    tween()->runAction(
        node, UTweenAction::MoveToBezier(starFlightDuration, middle, end)->then(UTweenAction::RemoveFromParent()));

    // The wait equals the length of the three tweens. Only the counter is touched after it, since
    // the move's last step removes the star.
    co_yield Routine::Seconds{starFlightDuration};
    starsQuantity->addCount(1);
    onLastStarAdded(params);
}

Routine StarsFlyAnimation::showStarWay(Vector2 start, Vector2 middle, Vector2 end, int width, int height)
{
    QuadraticBezierCurve way(middle);
    // The shares run from 0 to 1 in steps of 0.05, which makes 21 stars. With a pause of 0.04 s
    // before each, the waits add up to 0.84 s, less than the flight.
    for (float share = 0; share < 1 + wayTolerance; share += STARS_WAY_PRECISION) {
        co_yield Routine::Seconds{PAUSE_BETWEEN_STARS};
        const TableObject small = AnimationUtils::createAnimationObjectOptimized(
            starsClip, animationZone->object(), prefabTableSprite, starDepth);
        const Vector2 point = way.getNextPoint(start, end, share);
        AnimationUtils::playAnimation(*small.sprite, point, width, height, AnimationMode::PlayClipInfinite, starsClip);

        const auto vanish = FadeClip().createAction(0.5f, 0)->then(UTweenAction::RemoveFromParent());
        // Shares up to 0.7 swell, which is 15 of the 21 stars.
        const bool swells = share < swellingShareOfWay + wayTolerance;
        tween()->runAction(small.node, swells ? UTweenAction::ScaleTo(0.5f, 2.5f)->then(vanish) : vanish);
    }
}

void StarsFlyAnimation::onLastStarAdded(const Params& params) const
{
    // The counter is released before the callback, so a callback that starts another flight finds
    // this one's hold gone.
    starsQuantity->disableAnimationMode();
    if (params.onAnimationEnd) params.onAnimationEnd();
}

}
