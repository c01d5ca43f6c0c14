#pragma once

#include "board/game/item_feature.h"
#include "features/crops/crops_animation_extension.h"
#include "features/crops/crops_extension.h"

namespace quarrytide {

// The fields that grow what the heroes' orders take.
class CropsFeature final : public ItemFeature<FeatureId::Crops, CropsExtension, CropsAnimationExtension> { };
using CropsFeatureFactory = ItemFeatureFactory<CropsFeature>;

}
