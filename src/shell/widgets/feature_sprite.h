/*
 * Holds a picture, or a clip that may come with a picture. The constructor sets the type, which
 * tells the user of the struct which one to show.
 */
#pragma once

#include "engine/core/object.h"

namespace quarrytide {

class Picture;
struct Clip;

// Something to show: a picture or an animated clip.
struct FeatureSprite {
    enum class Type { Sprite = 0, SkeletalAnimation = 1 };

    Own<Picture> sprite;
    Own<const Clip> skeletalAnimation;
    Type type = Type::Sprite;

    explicit FeatureSprite(Own<Picture> sprite)
        : sprite(std::move(sprite))
    {
    }
    // The picture is kept beside the clip, but the type names the clip.
    FeatureSprite(Own<const Clip> clip, Own<Picture> sprite)
        : sprite(std::move(sprite))
        , skeletalAnimation(std::move(clip))
        , type(Type::SkeletalAnimation)
    {
    }
    friend bool operator==(const FeatureSprite&, const FeatureSprite&) = default;
};

}
