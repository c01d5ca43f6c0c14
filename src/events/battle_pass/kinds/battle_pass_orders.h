#pragma once

#include "events/battle_pass/kinds/battle_pass_event_base.h"
#include "events/battle_pass/kinds/battle_pass_event_factory_base.h"

namespace quarrytide {

// The pass in which the heroes' orders earn points, by the time that they take.
class BattlePassOrders : public BattlePassEventBase {
public:
    static const BattlePassTerms TERMS;

    BattlePassOrders()
        : BattlePassEventBase(TERMS)
    {
    }

    int evaluatePoints(const TableEvent& tableEvent) const override;
    bool isParticipatingItem(const MergeItem& item) const override;
    bool shouldShowPin(const Own<MergeCellContent>& content) const override;
};

using BattlePassOrdersFactory = BattlePassEventFactoryBase<BattlePassOrders>;

}
