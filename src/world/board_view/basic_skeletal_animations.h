#pragma once

#include "engine/scene/scenes.h"

namespace quarrytide {

class ClipPlayer;

// The kinds of effects that play around an item's picture.
enum class UISkeletalAnimations {
    JustMergedShine = 0,
    Shine = 1,
    WhirlItem = 2,
    MergeLights = 3,
    Dust = 4,
    RechargeAura = 5,
    ItemShineBack = 6,
    ItemShineFront = 7,
};

// Makes the widgets in which these effects play.
struct BasicSkeletalAnimations {
    Template shineAnimation, whirlItemAnimation, mergeLightsAnimation, dustAnimation, rechargeAuraAnimation,
        itemShineBackAnimation, itemShineFrontAnimation;

    // The player is empty, whatever the kind. The effect gives it its clip.
    Ref<ClipPlayer> InstantiateAnimation(UISkeletalAnimations kind, Ref<SceneObject> parent) const;
};

}
