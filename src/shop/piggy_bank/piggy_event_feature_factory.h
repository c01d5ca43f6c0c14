/*
 * Makes a new piggy bank feature on each request. All of them share the one manager that the
 * factory was given, and carry the same feature id.
 */
#pragma once

#include "board/game/i_extra_merge_feature_factory.h"
#include "shop/piggy_bank/piggy_event_feature.h"

namespace quarrytide {

class PiggyEventFeatureFactory final : public IExtraMergeFeatureFactory {
public:
    explicit PiggyEventFeatureFactory(Ref<PiggyEventManager> manager)
        : manager(manager)
    {
    }

    FeatureId featureId() const override { return FeatureId::PiggyEvent; }
    Own<IExtraMergeFeature> createFeature() override { return make<PiggyEventFeature>(manager); }

private:
    const Ref<PiggyEventManager> manager;
};

}
