#pragma once

#include "events/battle_pass/kinds/battle_pass_event_base.h"
#include "events/battle_pass/kinds/battle_pass_event_factory_base.h"

namespace quarrytide {

// The pass in which chests earn points, when they are merged and when they are opened.
class BattlePassChest : public BattlePassEventBase {
public:
    static const BattlePassTerms TERMS;

    BattlePassChest()
        : BattlePassEventBase(TERMS)
    {
    }

    int evaluatePoints(const TableEvent& tableEvent) const override;
    bool isParticipatingItem(const MergeItem& item) const override;
    bool shouldShowPin(const Own<MergeCellContent>&) const override { return true; }
};

using BattlePassChestFactory = BattlePassEventFactoryBase<BattlePassChest>;

}
