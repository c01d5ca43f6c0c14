#pragma once

#include "board/game/item_feature.h"
#include "features/bubbles/bubble_animation_extension.h"
#include "features/bubbles/bubble_extension.h"

namespace quarrytide {

// Some merges bring one more item of their chain, in a bubble. The player has a minute to buy it free.
class BubbleFeature final : public ItemFeature<FeatureId::Bubble, BubbleExtension, BubbleAnimationExtension> { };
using BubbleFeatureFactory = ItemFeatureFactory<BubbleFeature>;

}
