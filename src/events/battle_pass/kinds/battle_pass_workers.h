#pragma once

#include "events/battle_pass/kinds/battle_pass_event_base.h"
#include "events/battle_pass/kinds/battle_pass_event_factory_base.h"

namespace quarrytide {

// The pass in which the workers' time earns points: finished buildings and reloaded mines.
class BattlePassWorkers : public BattlePassEventBase {
public:
    static const BattlePassTerms TERMS;

    BattlePassWorkers()
        : BattlePassEventBase(TERMS)
    {
    }

    int evaluatePoints(const TableEvent& tableEvent) const override;
    bool isParticipatingItem(const MergeItem& item) const override;
    bool shouldShowPin(const Own<MergeCellContent>& content) const override;
};

using BattlePassWorkersFactory = BattlePassEventFactoryBase<BattlePassWorkers>;

}
