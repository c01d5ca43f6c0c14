#pragma once

#include "board/game/i_extra_merge_feature.h"

namespace quarrytide {

class BattlePassManager;
class IMergeTableController;

// The battle pass on a board. It wakes the manager, which counts the points, and it shows what takes part.
class BattlePassFeature final : public IExtraMergeFeature {
public:
    BattlePassFeature(Ref<BattlePassManager> manager, Ref<IMergeTableController> tableController);

    const Ref<IMergeTableController> tableController;

    FeatureId featureId() const override { return FeatureId::BattlePass; }
    Ref<IAnimationExtension> animationExtension() const override;
    Ref<IMergeLogicExtension> mergeLogicExtension() const override;
    void initFeature(Ref<MergeGameRunner> gameRunner) override;

private:
    const Ref<BattlePassManager> manager;
    const Own<IMergeLogicExtension> rules;
    const Own<IAnimationExtension> look;
};

}
