#pragma once

#include "board/game/item_feature.h"
#include "features/sources/source_animation_extension.h"
#include "features/sources/source_extension.h"

namespace quarrytide {

// Trees, rocks and the like, which a worker clears for energy. Most new materials come from them.
class SourceFeature final : public ItemFeature<FeatureId::Source, SourceExtension, SourceAnimationExtension> { };
using SourceFeatureFactory = ItemFeatureFactory<SourceFeature>;

}
