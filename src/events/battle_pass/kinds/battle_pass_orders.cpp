/*
 * Sets the terms of the orders pass and turns the time of a finished order into points. Heroes
 * take part, and their pin depends on the state of their order.
 */
#include "events/battle_pass/kinds/battle_pass_orders.h"

#include "board/game/merge_orders_logic.h"
#include "board/model/merge_item.h"
#include "board/rules/table_event.h"
#include "data/time/time_utils.h"
#include "data/translations/lazy_translation.h"

namespace quarrytide {

const BattlePassTerms BattlePassOrders::TERMS{
    .id = "battle-pass-orders",
    .type = BattlePassType::OrdersBP,
    .displayName = _("Orders boom"),
    .duration = TimeUtilsMS::hours(72),
    .chargeDuration = TimeUtilsMS::hours(2),
    .remoteSwitch = "disableOrdersBP",
    .pointsRequired = {250, 740, 1290, 2120, 3260, 4340, 6270, 8430, 9820, 11520},
};

int BattlePassOrders::evaluatePoints(const TableEvent& tableEvent) const
{
    // The division drops the remainder: 12,000 milliseconds give 2 points, and anything below
    // 5,000 gives none.
    return tableEvent.eventType == TableEventType::OrdersFinish ? tableEvent.eventValue / SECONDS_TO_POINT : 0;
}

bool BattlePassOrders::isParticipatingItem(const MergeItem& item) const
{
    return item.specialItemType == SpecialItemType::Hero;
}

bool BattlePassOrders::shouldShowPin(const Own<MergeCellContent>& content) const
{
    // The pin goes away while the order recharges.
    return !MergeOrdersLogic::orderIsRecharging(content);
}

}
