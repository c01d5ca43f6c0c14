#pragma once

#include "board/game/i_extra_merge_feature.h"

namespace quarrytide {

class PiggyEventManager;

// Connects the piggy bank to the running game. The boards of both worlds feed the same bank.
class PiggyEventFeature final : public IExtraMergeFeature {
public:
    explicit PiggyEventFeature(Ref<PiggyEventManager> manager);

    FeatureId featureId() const override { return FeatureId::PiggyEvent; }
    Ref<IAnimationExtension> animationExtension() const override { return {}; }
    Ref<IMergeLogicExtension> mergeLogicExtension() const override;
    void initFeature(Ref<MergeGameRunner> gameRunner) override;

private:
    const Ref<PiggyEventManager> manager;
    const Own<IMergeLogicExtension> extension;
};

}
