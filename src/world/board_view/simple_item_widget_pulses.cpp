/*
 * Scales the item's node, and for collectable items also brightens the picture, by running tween
 * steps on them. The pulses share the node's scale, so starting one first stops earlier ones, by
 * tag or through stopPulses(). Two flags keep the endless pulses from being started twice. The
 * productions use squash(), a pulse that runs as a task.
 */
#include "world/board_view/simple_item_widget.h"

#include "engine/core/random.h"
#include "engine/ui/sprite.h"
#include "shell/tween/tween_tasks.h"
#include "shell/widgets/color_multiply_effect.h"

namespace quarrytide {

namespace {
constexpr int CAN_PRODUCE_TAG = 1151;
constexpr int SCALE_PRODUCE_TAG = 1152;
constexpr int SCALE_WORKING_TAG = 1153;

// A tag stops only the step that carries it, so each step of a pulse gets the pulse's tag.
UTweenAction::Step taggedScale(int tag, float time, Vector2 scale)
{
    const auto step = UTweenAction::ScaleTo(time, scale);
    step->tag = tag;
    return step;
}

UTweenAction::Step createScaleBackAndForth(float time, float target, int tag = 0)
{
    return taggedScale(tag, time, {target, target})->then(taggedScale(tag, time, {1, 1}));
}

UTweenAction::Step createColorMultiplyBackAndForth(float time, float target)
{
    return ColorMultiplyEffect::ColorTo.createAction(time, {target, target, target, target})
        ->then(ColorMultiplyEffect::ColorTo.createAction(time, {}));
}

// Keeps equal items from pulsing in step.
float randomDelay(float max)
{
    return Random::belowOne() * max;
}
}

void SimpleItemWidget::stopPulses(std::initializer_list<int> tags)
{
    tween->stopAllActionsByField(node, UTweenAction::Field::Scale);
    for (const int tag : tags) tween->stopAllActionsByTag(node, tag);
}

void SimpleItemWidget::playCanProduceAnimation(float delay)
{
    // A repeated call replaces the pulses instead of adding to them. With no delay they begin
    // after 1 to 1.3 seconds, and three of 0.6 seconds each take 1.8.
    tween->stopAllActionsByTag(node, CAN_PRODUCE_TAG);
    const auto pulses = UTweenAction::Repeat(createScaleBackAndForth(0.3f, 1.08f, CAN_PRODUCE_TAG), 3);
    tween->runAction(node, UTweenAction::DelayTime(delay + 1 + randomDelay(0.3f))->then(pulses), CAN_PRODUCE_TAG);
}

void SimpleItemWidget::playCanConsumeAnimation()
{
    constexpr float swell = 0.7f;
    if (std::exchange(canConsumeAnimationActive, true)) return;
    stopPulses({SCALE_WORKING_TAG});

    // One wait serves both actions, so that the swelling and the brightening stay in step. It is
    // at most one swell long, which shifts items by up to half of the 1.4 second cycle.
    const float wait = randomDelay(swell);
    const auto foreverAfterWait = [wait](const UTweenAction::Step& pulse) {
        return UTweenAction::DelayTime(wait)->then(UTweenAction::RepeatForever(pulse));
    };
    tween->runAction(node, foreverAfterWait(createScaleBackAndForth(swell, 1.15f)));
    tween->runAction(UTweenTaskExtensions::getTweenNode(*sprite),
        foreverAfterWait(createColorMultiplyBackAndForth(swell, CAN_CONSUME_GLOW)));
}

void SimpleItemWidget::playWorkingAnimation()
{
    if (std::exchange(canWorkingAnimationActive, true)) return;
    stopPulses({CAN_PRODUCE_TAG, SCALE_WORKING_TAG});
    // Both times are drawn once per start, so a cycle lasts 1.8 to 2 seconds and then repeats
    // unchanged.
    const auto stretch = taggedScale(SCALE_WORKING_TAG, Random::range(0.9f, 1.0f), {0.99f, 1.01f});
    const auto spread = taggedScale(SCALE_WORKING_TAG, Random::range(0.9f, 1.0f), {1.01f, 0.99f});
    tween->runAction(node, UTweenAction::RepeatForever(stretch->then(spread)));
}

void SimpleItemWidget::stopWorkingAnimation()
{
    canWorkingAnimationActive = false;
    tween->stopAllActionsByTag(node, SCALE_WORKING_TAG);
}

Task<> SimpleItemWidget::playAnimalFactoryProductionAnimationAsync()
{
    // squash() stops the scaling but doesn't clear the flag, and with the flag set the next
    // playWorkingAnimation() would return at once.
    if (canWorkingAnimationActive) stopWorkingAnimation();
    return squash();
}

// The task also ends when the squash is cut short.
Task<> SimpleItemWidget::squash()
{
    stopPulses({CAN_PRODUCE_TAG, SCALE_PRODUCE_TAG});
    for (const Vector2 scale : {Vector2{0.95f, 1.1f}, Vector2{1.1f, 0.95f}, Vector2{1, 1}}) {
        const auto step = UTweenAction::ScaleTo(0.3f, scale);
        // A step that was cut short ends the loop, so the remaining steps don't fight whatever
        // took over the scale.
        if (!co_await UTweenTaskExtensions::runActionAsync(tween, node, step, SCALE_PRODUCE_TAG)) co_return;
    }
}

}
