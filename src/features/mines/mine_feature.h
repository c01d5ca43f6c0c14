#pragma once

#include "board/game/item_feature.h"
#include "features/mines/mine_animation_extension.h"
#include "features/mines/mine_extension.h"

namespace quarrytide {

// The lasting source of each material, which is dug for energy and grows deeper level by level.
class MineFeature final : public ItemFeature<FeatureId::SourceMine, MineExtension, MineAnimationExtension> { };
using MineFeatureFactory = ItemFeatureFactory<MineFeature>;

}
