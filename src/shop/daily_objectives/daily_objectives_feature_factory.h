/*
 * Creates the daily objectives feature for a fixed table, with a manager that all its features
 * share.
 */
#pragma once

#include "board/game/i_extra_merge_feature_factory.h"
#include "shop/daily_objectives/daily_objectives_feature.h"

namespace quarrytide {

class DailyObjectivesFeatureFactory final : public IExtraMergeFeatureFactory {
public:
    DailyObjectivesFeatureFactory(Ref<DailyObjectivesManager> manager, std::string tableId)
        : manager(manager)
        , tableId(std::move(tableId))
    {
    }

    FeatureId featureId() const override { return FeatureId::DailyObjectives; }
    /* The feature's constructor writes the table's id into the shared manager, so the feature
       created last decides the current table. */
    Own<IExtraMergeFeature> createFeature() override { return make<DailyObjectivesFeature>(manager, tableId); }

private:
    const Ref<DailyObjectivesManager> manager;
    const std::string tableId;
};

}
