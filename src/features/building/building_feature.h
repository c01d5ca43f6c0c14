#pragma once

#include "board/game/item_feature.h"
#include "features/building/building_animation_extension.h"
#include "features/building/building_extension.h"

namespace quarrytide {

// Buildings until they are finished. From then on they belong to the feature of their kind.
class BuildingFeature final : public ItemFeature<FeatureId::Building, BuildingExtension, BuildingAnimationExtension> {
};
using BuildingFeatureFactory = ItemFeatureFactory<BuildingFeature>;

}
