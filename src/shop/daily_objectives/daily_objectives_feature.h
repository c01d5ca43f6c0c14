#pragma once

#include "board/game/i_extra_merge_feature.h"

#include <string>

namespace quarrytide {

class DailyObjectivesManager;

// Tells the manager of the daily objectives which table it keeps and which game is running.
class DailyObjectivesFeature final : public IExtraMergeFeature {
public:
    DailyObjectivesFeature(Ref<DailyObjectivesManager> manager, const std::string& tableId);

    FeatureId featureId() const override { return FeatureId::DailyObjectives; }
    Ref<IAnimationExtension> animationExtension() const override { return {}; }
    Ref<IMergeLogicExtension> mergeLogicExtension() const override;
    void initFeature(Ref<MergeGameRunner> gameRunner) override;

private:
    const Ref<DailyObjectivesManager> manager;
    const Own<IMergeLogicExtension> extension;
};

}
