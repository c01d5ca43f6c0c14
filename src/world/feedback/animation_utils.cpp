/*
 * Makes table sprites from a template and starts clips on them. A picture or a clip is first
 * wrapped in a FeatureSprite, so both kinds take the same path through createBasicOptimized.
 * Playing has one path too: playAnimation gives the sprite its size and place, then hands over to
 * playAnimationForSprite.
 */
#include "world/feedback/animation_utils.h"

#include "engine/ui/clip.h"
#include "shell/tween/tweenable.h"

namespace quarrytide {

TableObject AnimationUtils::createBasicOptimized(
    const FeatureSprite& featureSprite, Ref<SceneObject> parent, const Template& prefab, int depth)
{
    const auto sprite = prefab.instantiate<TableSprite>(parent);
    sprite->setSpriteName(featureSprite);
    sprite->setDepth(depth);
    return {sprite->node, sprite};
}

TableObject AnimationUtils::createSpriteObjectOptimized(
    const Own<Picture>& sprite, Ref<SceneObject> parent, const Template& prefab, int depth)
{
    return createBasicOptimized(FeatureSprite(sprite), parent, prefab, depth);
}

TableObject AnimationUtils::createAnimationObjectOptimized(
    const Own<const Clip>& clip, Ref<SceneObject> parent, const Template& prefab, int depth)
{
    return createBasicOptimized(FeatureSprite(clip, nullptr), parent, prefab, depth);
}

void AnimationUtils::playAnimationForSprite(
    TableSprite& sprite, const Own<const Clip>& clip, AnimationMode mode, std::function<void()> callback)
{
    // The null test comes first, because the length can't be read without a clip. A clip of length
    // 0 counts as one that can't be played.
    const bool isValid = clip && clip->length > 0;
    if (!isValid && callback) return callback();
    const auto player = sprite.getSkeletalRenderer();
    if (!player) return;
    // Neither loop nor play is told which clip to use, so the clip must be set before them.
    player->setClip(clip);
    if (mode == AnimationMode::PlayClipInfinite)
        player->loop();
    else if (callback)
        player->play(std::move(callback));
    else
        forget(player->play());
}

void AnimationUtils::playAnimation(TableSprite& sprite, Vector2 position, int width, int height, AnimationMode mode,
    const Own<const Clip>& clip, std::function<void()> callback)
{
    sprite.setWidth(width);
    sprite.setHeight(height);
    sprite.getTransform()->setLocalPosition(position);
    playAnimationForSprite(sprite, clip, mode, std::move(callback));
}

}
