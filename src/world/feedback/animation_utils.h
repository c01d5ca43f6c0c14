#pragma once

#include "engine/scene/template.h"
#include "world/board_view/table_sprite.h"

#include <functional>

namespace quarrytide {

enum class AnimationMode { PlayClipOnce = 1, PlayClipInfinite = 2 };

// Makes the light sprites of flights and effects from a TableSprite template, and plays clips on them.
struct AnimationUtils {
    static TableObject createBasicOptimized(
        const FeatureSprite& featureSprite, Ref<SceneObject> parent, const Template& prefab, int depth);
    static TableObject createSpriteObjectOptimized(
        const Own<Picture>& sprite, Ref<SceneObject> parent, const Template& prefab, int depth);
    static TableObject createAnimationObjectOptimized(
        const Own<const Clip>& clip, Ref<SceneObject> parent, const Template& prefab, int depth);

    // The callback runs when the clip has played once, and at once for a clip that can't be played. It never runs for
    // an endless clip, or for a sprite without a clip player.
    static void playAnimationForSprite(
        TableSprite& sprite, const Own<const Clip>& clip, AnimationMode mode, std::function<void()> callback = {});
    // The same, after giving the sprite this size and local position.
    static void playAnimation(TableSprite& sprite, Vector2 position, int width, int height, AnimationMode mode,
        const Own<const Clip>& clip, std::function<void()> callback = {});
};

}
