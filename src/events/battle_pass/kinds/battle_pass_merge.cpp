/*
 * Sets the terms of the merge pass and scores its merges. Points depend only on how many items
 * were merged, not on which.
 */
#include "events/battle_pass/kinds/battle_pass_merge.h"

#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/rules/table_event.h"
#include "data/time/time_utils.h"
#include "data/translations/lazy_translation.h"

namespace quarrytide {

const BattlePassTerms BattlePassMerge::TERMS{
    .id = "battle-pass-merge",
    .type = BattlePassType::MergeBP,
    .displayName = _("Merge Mania"),
    .duration = TimeUtilsMS::hours(96),
    .chargeDuration = TimeUtilsMS::hours(2),
    .remoteSwitch = "disableMergeBP",
    .pointsRequired = {50, 100, 225, 550, 950, 1400, 1800, 2200, 2600, 3120},
};

int BattlePassMerge::evaluatePoints(const TableEvent& tableEvent) const
{
    if (tableEvent.eventType != TableEventType::ContentMerged) return 0;
    const int mergedItems = tableEvent.eventValue;
    // Extra merges count double: a merge count of 2 with an extra count of 1 gives 2 + 2 * 1 = 4
    // points.
    return MergeMechanics::getMergeCount(mergedItems) + 2 * MergeMechanics::getExtraMergeCount(mergedItems);
}

bool BattlePassMerge::isParticipatingItem(const MergeItem& item) const
{
    // An item at its group's top level has nothing left to merge into, and an unknown group counts
    // as not taking part.
    const MergeItemGroup* group = ItemListBuilder::getGroup(item.groupId);
    return item.mergeAbility == MergeAbility::Mergeable && group && item.level != group->getMaxLevel();
}

}
