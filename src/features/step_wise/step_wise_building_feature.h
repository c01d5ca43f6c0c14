#pragma once

#include "board/game/i_animation_extension.h"
#include "board/game/item_feature.h"
#include "features/step_wise/step_wise_building_extension.h"

namespace quarrytide {

// Lends the rules of deliveries to the other features. It has no items and no look of its own.
class StepWiseBuildingFeature final : public IExtraMergeFeature {
public:
    static constexpr FeatureId ID = FeatureId::StepWiseBuilding;

    FeatureId featureId() const override { return ID; }
    Ref<IMergeLogicExtension> mergeLogicExtension() const override { return rules; }
    Ref<IAnimationExtension> animationExtension() const override { return {}; }
    void initFeature(Ref<MergeGameRunner>) override { }

private:
    const Own<StepWiseBuildingExtension> rules = make<StepWiseBuildingExtension>();
};
using StepWiseBuildingFeatureFactory = ItemFeatureFactory<StepWiseBuildingFeature>;

}
