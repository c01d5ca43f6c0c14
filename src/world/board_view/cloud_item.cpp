/*
 * Runs the look of a single fog cloud: which of its two pictures it shows, and the pulse, shimmer
 * and flashes that run as tweens on its node. Resting, playing the light animation and
 * highlighting each stop the node's actions first, so the latest call wins. The pulses flag
 * remembers whether the pulse has to resume after a highlight, and isResting whether the flashes
 * must also fade the sprite in and out.
 */
#include "world/board_view/cloud_item.h"

#include "engine/ui/particles.h"
#include "engine/ui/sprite.h"
#include "shell/widgets/color_multiply_effect.h"
#include "world/iso/iso_transform.h"

namespace quarrytide {

namespace {
constexpr int HIGHLIGHT_FLASHES = 3;
constexpr float HIGHLIGHT_HALF_FLASH_SECONDS = 0.25f;
constexpr float FLASH_ALPHA = 0.55f; // The puffs overlap. With more, they would add up to a flat white.

// A repeated action can't lead on to another one, so the flashes stand in a row.
template <class Flash>
Own<UTweenAction> inARow(const Flash& createFlash)
{
    const Own<UTweenAction> flashes = createFlash();
    // Each round needs a new action, since the chain takes it over. Counting starts at 1 because
    // the first flash is already made.
    for (int count = 1; count < HIGHLIGHT_FLASHES; ++count) flashes->then(createFlash());
    return flashes;
}
}

Vector3 CloudItem::position() const
{
    return isoTransform->Position();
}

MergePoint CloudItem::mergePointPos() const
{
    const Vector3 iso = position();
    // Rounds down before the cast, which alone would turn -0.5 into 0 instead of -1. Iso z becomes
    // the board's y.
    return {static_cast<int>(std::floor(iso.x)), static_cast<int>(std::floor(iso.z))};
}

void CloudItem::changeCloudState(CloudState state)
{
    cloudSprite->picture = state == CloudState::Light ? lightSprite : heavySprite;
}

void CloudItem::setResting(bool rests)
{
    isResting = rests;
    pulses = false;
    tween->stopAllActions(node);
    // Alpha 0 lets the first flash fade in from nothing. Alpha 1 clears what an interrupted flash
    // left behind.
    cloudSprite->color.a = rests ? 0 : 1;
    cloudSprite->setEnabled(!rests);
}

void CloudItem::playLightAnimation(bool isBonusIsland)
{
    tween->stopAllActions(node);
    pulses = !isBonusIsland;
    if (pulses) {
        tween->runAction(node, createPulse());
        return;
    }
    if (extraIslandEffect) extraIslandEffect->object()->setActive(true);
    const auto shimmer = UTweenAction::RepeatForever(createColorMultiplyBackAndForth(2, 0.5f, 0.8f));
    tween->runAction(node, UTweenAction::DelayTime(0.5f)->then(shimmer));
}

void CloudItem::highlightAnimation()
{
    tween->stopAllActions(node);
    const auto flashes = inARow([] { return createColorMultiplyBackAndForth(HIGHLIGHT_HALF_FLASH_SECONDS, 1, 1.2f); });
    // The flashes last 3 * 2 * 0.25 = 1.5 seconds. The pulse has to come last, as it never ends.
    tween->runAction(node, pulses ? flashes->then(createPulse()) : flashes);
    if (isResting) flashOverBackdrop();
}

void CloudItem::flashOverBackdrop()
{
    const auto fadeTo = [](float alpha) { return UTweenAction::FadeToSprite(HIGHLIGHT_HALF_FLASH_SECONDS, alpha); };
    const auto rest = UTweenAction::CallFunc([sprite = cloudSprite] {
        if (sprite) sprite->setEnabled(false);
    });
    cloudSprite->setEnabled(true);
    // Runs beside the colour flashes with the same timing, so the sprite is most opaque when it is
    // brightest.
    tween->runAction(node, inARow([&] { return fadeTo(FLASH_ALPHA)->then(fadeTo(0)); })->then(rest));
}

Own<UTweenAction> CloudItem::createPulse()
{
    return UTweenAction::RepeatForever(createColorMultiplyBackAndForth(0.8f, 1, 1.2f));
}

Own<UTweenAction> CloudItem::createColorMultiplyBackAndForth(float scaleTime, float scaleFrom, float scaleTo)
{
    const auto multiplyBy = [scaleTime](float factor) {
        return ColorMultiplyEffect::ColorTo.createAction(scaleTime, {factor, factor, factor, factor});
    };
    return multiplyBy(scaleTo)->then(multiplyBy(scaleFrom));
}

}
