/*
 * Makes the battle pass feature from the manager and table controller it was given.
 */
#pragma once

#include "board/game/i_extra_merge_feature_factory.h"
#include "events/battle_pass/board/battle_pass_feature.h"

namespace quarrytide {

class BattlePassFeatureFactory final : public IExtraMergeFeatureFactory {
public:
    BattlePassFeatureFactory(Ref<BattlePassManager> manager, Ref<IMergeTableController> tableController)
        : manager(manager)
        , tableController(tableController)
    {
    }

    FeatureId featureId() const override { return FeatureId::BattlePass; }
    /* Each call makes a new feature with extensions of its own, while the manager and the
       controller are the same for all. */
    Own<IExtraMergeFeature> createFeature() override { return make<BattlePassFeature>(manager, tableController); }

private:
    const Ref<BattlePassManager> manager;
    const Ref<IMergeTableController> tableController;
};

}
