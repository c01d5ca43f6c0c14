#pragma once

#include "board/game/core_animation_extension.h"
#include "board/game/core_extension.h"
#include "board/game/item_feature.h"

namespace quarrytide {

// The feature of every item. Each world lists it first, so its hooks run before all others.
class CoreFeature final : public ItemFeature<FeatureId::Core, CoreExtension, CoreAnimationExtension> { };
using CoreFeatureFactory = ItemFeatureFactory<CoreFeature>;

}
