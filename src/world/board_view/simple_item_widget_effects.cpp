/*
 * Plays the effects around an item's picture, each as a clip on a player that is kept per kind.
 * Effects that end run in play(), which hides the player afterwards, and those with a delay reach
 * it through playLater(). Looping ones go through loop(), which notes them in
 * activeInfinityAnimation. Both paths get their player from getAnimation() and prepare it in
 * setAnimationSettings(). Since effects of one kind share a player, it has to be stopped before it
 * gets new settings.
 */
#include "world/board_view/simple_item_widget.h"

#include "engine/ui/clip.h"
#include "engine/ui/sprite.h"
#include "shell/tween/tween_manager.h"
#include "world/art/effects/item_effect_clips.h"

namespace quarrytide {

// An effect, and where it plays.
struct SimpleItemWidget::Effect {
    UISkeletalAnimations kind;
    const char* name;
    Own<const Clip> clip;
    AnimationDepthType side;
    float scale;
    Vector2 position;
    Color color;
};

// ---- Effects that end ---------------------------------------------------------------------------------------------

void SimpleItemWidget::playJustMergedShine(const Flourish& how)
{
    playLater({UISkeletalAnimations::JustMergedShine, "JustMergedShineAnimation", clips->shineClip,
                  AnimationDepthType::Upper, 2},
        how);
}

void SimpleItemWidget::playOutOfStorageShine(const Flourish& how)
{
    playLater(
        {UISkeletalAnimations::Shine, "OutOfStorageShineAnimation", clips->storageClip, AnimationDepthType::Under, 2},
        how);
}

void SimpleItemWidget::showJustProducedWhirl(const Flourish& how)
{
    playLater({UISkeletalAnimations::WhirlItem, "WhirlItemAnimation", clips->whirlItemClip, AnimationDepthType::Under,
                  2, {0, 15}},
        how);
}

void SimpleItemWidget::showMergedLights(const Flourish& how)
{
    playLater({UISkeletalAnimations::MergeLights, "MergeLightsAnimation", clips->mergeLightsClip,
                  AnimationDepthType::Upper, 1, {0, 15}},
        how);
}

void SimpleItemWidget::playDustAnimation(float delay)
{
    // It plays the dust clip under the kind Shine, so it shares a player with
    // playOutOfStorageShine() and, unlike a production's dust, grows with the footprint.
    playLater({UISkeletalAnimations::Shine, "ShineAnimation", clips->dustClip, AnimationDepthType::Upper, 2},
        {.delay = delay});
}

Task<> SimpleItemWidget::playProductionAnimationAsync(float size, float yOffset)
{
    // The squash runs alongside and isn't waited for; the returned task ends with the dust.
    forget(squash());
    return play({UISkeletalAnimations::Dust, "DustAnimation", clips->dustClip, AnimationDepthType::Upper, size,
        {0, yOffset}, {.a = 0.5f}});
}

void SimpleItemWidget::playLater(Effect effect, const Flourish& how)
{
    // Scales multiply: a shine of 2 with an extraScale of 1.5 plays at 3. The flourish's color
    // replaces the effect's own.
    effect.scale *= how.extraScale;
    effect.color = how.color;
    // The widget may be gone when the delay is over, so the reference is tested before playing.
    tween->delayTime(how.delay, [widget = Ref(this), effect, how] {
        if (widget) forget(widget->play(effect, how.times, how.speed));
    });
}

Task<> SimpleItemWidget::play(Effect effect, int times, float speed)
{
    getAnimation(effect.kind)->stop(); // The effect that played last puts the widget away before this one takes it.
    // A loop of this kind has lost its player. If its note stayed, showPossibleMerge(false) would
    // stop this effect in the loop's place.
    activeInfinityAnimation.erase(effect.kind);
    const auto player = setAnimationSettings(effect);
    player->timeScale = speed;
    co_await player->play(times);
    if (!player) co_return;
    player->color = {};
    player->object()->setActive(false);
}

// ---- Effects that loop --------------------------------------------------------------------------------------------

void SimpleItemWidget::showPossibleMerge(bool visible)
{
    constexpr auto kind = UISkeletalAnimations::MergeLights;
    if (visible) return loop({kind, "MergeLightsAnimation", clips->shineClip, AnimationDepthType::Upper, 2});
    // Without a note no loop runs, and the player may be busy with showMergedLights(), which
    // shares this kind and is left to finish.
    if (!activeInfinityAnimation.erase(kind)) return;
    getAnimation(kind)->stop();
    getAnimation(kind)->object()->setActive(false);
}

void SimpleItemWidget::playItemShineAnimation(SpecialShineItemType type)
{
    constexpr Color soft{.a = 0.7f};
    loop({UISkeletalAnimations::ItemShineBack, "ItemShineBackAnimation", clips->specialShineItemBackClips.get(type),
        AnimationDepthType::Under, 2, {10, 15}, soft});
    loop({UISkeletalAnimations::ItemShineFront, "ItemShineFrontAnimation", clips->specialShineItemFrontClips.get(type),
             AnimationDepthType::Upper, 2, {0, 10}, soft},
        ownPace());
}

void SimpleItemWidget::playRechargeAuraLowAnimation(int offsetY)
{
    loop({UISkeletalAnimations::RechargeAura, "RechargeAuraLowAnimation", clips->rechargeClipLowAura,
             AnimationDepthType::Upper, 1.6f, {0, static_cast<float>(offsetY)}},
        ownPace());
}

void SimpleItemWidget::playRechargeAuraFullAnimation()
{
    loop({UISkeletalAnimations::RechargeAura, "RechargeAuraFullAnimation", clips->rechargeClipFullAura,
             AnimationDepthType::Upper, 2},
        ownPace());
}

// Each item's loops run at a pace of their own, so that a row of equal items doesn't twinkle in step.
float SimpleItemWidget::ownPace() const
{
    // For a nonnegative id the remainder is 0 to 30, so the pace lies between 0.85 and 1.15. Id 1
    // gives 0.92 and id 2 gives 0.99; ids that are 31 apart run alike.
    return 0.85f + 0.01f * static_cast<float>(object()->id() * 7 % 31);
}

void SimpleItemWidget::loop(const Effect& effect, float speed)
{
    const auto player = getAnimation(effect.kind);
    // Kind and clip decide, not place or scale: the same aura with another offset goes on
    // unchanged, while the full aura after the low one has another clip and restarts the player.
    if (activeInfinityAnimation.contains(effect.kind) && player->clip() == effect.clip) return;
    // An effect cut short here hides the player as it ends, so the stop comes before
    // setAnimationSettings() shows it again.
    player->stop();
    setAnimationSettings(effect);
    player->timeScale = speed;
    player->loop();
    activeInfinityAnimation.set(effect.kind, AnimationInfo{effect.side, player});
}

// ---- Their widgets ------------------------------------------------------------------------------------------------

Ref<ClipPlayer> SimpleItemWidget::getAnimation(UISkeletalAnimations kind)
{
    Ref<ClipPlayer>& player = skeletalAnimations[kind];
    if (!player) player = BasicSkeletalAnimations().InstantiateAnimation(kind, animationContainer);
    return player;
}

Ref<ClipPlayer> SimpleItemWidget::setAnimationSettings(const Effect& effect)
{
    const auto player = getAnimation(effect.kind);
    player->setClip(effect.clip);
    player->depth = sprite->depth + static_cast<int>(effect.side);
    player->color = effect.color;

    // The clips are made for one cell. On a larger item they grow and move to its middle, except for the dust of a
    // production, which is given its size and place.
    const MergeSize extra = effect.kind == UISkeletalAnimations::Dust ? MergeSize() : footprint;
    // An extra width and height of 1 each give 6/4 of the unit and a middle at (0, 58); an extra
    // width of 1 alone gives 5/4 and (50, 29).
    const int side = ItemEffectClips::UNIT * (4 + extra.width + extra.height) / 4;
    player->setSize(side, side);
    const Vector2 middle{50.0f * (extra.width - extra.height), 29.0f * (extra.width + extra.height)};

    const auto host = player->object();
    host->setName(effect.name);
    host->setLocalScale(Vector3{1, 1, 1} * effect.scale);
    host->setLocalPosition(middle + effect.position);
    host->setActive(true);
    return player;
}

}
