#pragma once

#include "board/game/i_extra_merge_feature.h"
#include "board/game/i_extra_merge_feature_factory.h"

namespace quarrytide {

// A feature that is nothing but the rules and the look of one kind of item.
//
//     class CoreFeature final : public ItemFeature<FeatureId::Core, CoreExtension, CoreAnimationExtension> { };
//     using CoreFeatureFactory = ItemFeatureFactory<CoreFeature>;
template <FeatureId id, class Rules, class Look>
class ItemFeature : public IExtraMergeFeature {
public:
    static constexpr FeatureId ID = id;

    FeatureId featureId() const final { return ID; }
    Ref<IMergeLogicExtension> mergeLogicExtension() const final { return rules; }
    Ref<IAnimationExtension> animationExtension() const final { return look; }
    void initFeature(Ref<MergeGameRunner>) override { }

private:
    const Own<Rules> rules = make<Rules>();
    const Own<Look> look = make<Look>();
};

template <class Feature>
class ItemFeatureFactory final : public IExtraMergeFeatureFactory {
public:
    FeatureId featureId() const override { return Feature::ID; }
    Own<IExtraMergeFeature> createFeature() override { return make<Feature>(); }
};

}
