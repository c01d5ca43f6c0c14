#pragma once

#include "events/battle_pass/kinds/battle_pass_event_base.h"
#include "events/battle_pass/kinds/battle_pass_event_factory_base.h"

namespace quarrytide {

// The pass in which every merge earns points. Nearly all items take part, so none gets a pin.
class BattlePassMerge : public BattlePassEventBase {
public:
    static const BattlePassTerms TERMS;

    BattlePassMerge()
        : BattlePassEventBase(TERMS)
    {
    }

    int evaluatePoints(const TableEvent& tableEvent) const override;
    bool isParticipatingItem(const MergeItem& item) const override;
    bool shouldShowPin(const Own<MergeCellContent>&) const override { return false; }
};

using BattlePassMergeFactory = BattlePassEventFactoryBase<BattlePassMerge>;

}
