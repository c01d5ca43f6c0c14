#pragma once

#include "board/game/item_feature.h"
#include "features/community/community_building_animation_extension.h"
#include "features/community/community_building_extension.h"

namespace quarrytide {

// The town's buildings that give a bonus from time to time. Only the main island has them.
class CommunityBuildingFeature final : public ItemFeature<FeatureId::CommunityBuilding, CommunityBuildingExtension,
                                           CommunityBuildingAnimationExtension> { };
using CommunityBuildingFeatureFactory = ItemFeatureFactory<CommunityBuildingFeature>;

}
