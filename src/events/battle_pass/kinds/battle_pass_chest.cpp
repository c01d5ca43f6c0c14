/*
 * Sets the terms of the chest pass and its rules for points. A table event earns by the merge
 * count or by the level of the chest opened, and an ignored group earns nothing and doesn't take
 * part, so both checks share isIgnoredChest.
 */
#include "events/battle_pass/kinds/battle_pass_chest.h"

#include "board/game/merge_mechanics.h"
#include "board/model/merge_item.h"
#include "board/rules/table_event.h"
#include "data/time/time_utils.h"
#include "data/translations/lazy_translation.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace quarrytide {

const BattlePassTerms BattlePassChest::TERMS{
    .id = "battle-pass-chest",
    .type = BattlePassType::ChestBP,
    .displayName = _("Hidden treasure"),
    .duration = TimeUtilsMS::hours(96),
    .chargeDuration = TimeUtilsMS::hours(2),
    .remoteSwitch = "disableChestBP",
    .pointsRequired = {120, 425, 780, 1160, 1480, 1880, 2390, 2840, 3420, 4000},
};

namespace {
constexpr std::string_view ignoredChest[] = {"ingredient-chest"};

bool isIgnoredChest(const MergeItem& item)
{
    return std::ranges::count(ignoredChest, item.groupId) > 0;
}

// A chest of level 2 pays 5 for each merge and any other level 3. With a merge count of 2 and an
// extra count of 1, level 2 gives 5 * 3 = 15.
int pointsForMergingInto(const MergeItem& chest, int mergedItems)
{
    const int merges = MergeMechanics::getMergeCount(mergedItems) + MergeMechanics::getExtraMergeCount(mergedItems);
    return (chest.level == 2 ? 5 : 3) * merges;
}

// Level 1 pays 30, or 50 for a special chest. A level past the table, such as 3, pays 0 instead of
// reading beyond the array.
int pointsForOpening(const MergeItem& chest)
{
    constexpr std::array ordinary{10, 30, 100}, special{10, 50, 0}; // By level.
    const auto& points = chest.groupId == "special-chest" ? special : ordinary;
    return chest.level < std::ssize(points) ? points[chest.level] : 0;
}
}

int BattlePassChest::evaluatePoints(const TableEvent& tableEvent) const
{
    const MergeItem* item = tableEvent.itemSource;
    if (!item || isIgnoredChest(*item)) return 0;
    if (tableEvent.eventType == TableEventType::ContentMerged && item->specialItemType == SpecialItemType::Chest)
        return pointsForMergingInto(*item, tableEvent.eventValue);
    return tableEvent.eventType == TableEventType::ChestOpen ? pointsForOpening(*item) : 0;
}

bool BattlePassChest::isParticipatingItem(const MergeItem& item) const
{
    return item.specialItemType == SpecialItemType::Chest && !isIgnoredChest(item);
}

}
