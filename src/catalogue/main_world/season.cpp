/*
 * Builds the groups of the beehive season: the chain of beehive items, the chests that drop its
 * pieces, and two special chests. The items come from a table, one record for each row in order,
 * while the chests are written out by hand. Chests refer to the items by the group's ID and a
 * level counted from 0, so the order of the table is part of what every chest means.
 */
#include "catalogue/kit/tables.h"

// The first season: beehives.
namespace quarrytide {

namespace {

// One row for each level of the season's items. The last two fields default to false, so the short
// rows describe plain items.
struct SeasonLevel {
    TranslationKey displayName;
    // One number serves both rewards, so they can't differ within a level.
    int creationReward; // experience and banknotes
    int64_t constructionDuration;
    Vector2 itemCenterPoint;
    bool isBuilding = false;
    bool useAsExtraObject = false;
};

// The reward equals the row's index, from 0 for the Wild Beehive to 9 for the Apiary Factory. Rows
// 2 to 8 are buildings; the last one takes time to construct but isn't marked as a building.
// Inserting a row would shift the levels that the chests below drop.
constexpr SeasonLevel BEEHIVES[] = {
    {_("Wild Beehive"), 0, 0, {0, 0}},
    {_("Honeycomb"), 1, 0, {0, 0}},
    {_("Hive Frame"), 2, 45000, {0, -40}, true},
    {_("Unfinished Beehive"), 3, 300000, {0, -30}, true},
    {_("Small Beehive"), 4, 900000, {0, -10}, true, true},
    {_("Beehive"), 5, 1800000, {0, -10}, true, true},
    {_("Large Beehive"), 6, 3600000, {0, -10}, true, true},
    {_("Small Apiary"), 7, 7200000, {-50, 20}, true, true},
    {_("Apiary"), 8, 14400000, {-50, 20}, true, true},
    {_("Apiary Factory"), 9, 28800000, {0, 30}},
};

}

MergeItemGroup SeasonItems1::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Beehive")};
    for (const SeasonLevel& row : BEEHIVES)
        group.add({.displayName = row.displayName,
            .constructionDuration = row.constructionDuration,
            .creationExperience = row.creationReward,
            .specialItemType = row.isBuilding ? SpecialItemType::Buildings : SpecialItemType::None,
            .useAsExtraObject = row.useAsExtraObject,
            .itemCenterPoint = row.itemCenterPoint,
            .creationBanknotes = row.creationReward});
    // This has to follow the loop, because the list has no first record before it. Only the lowest
    // level gets this rarity; the others keep the default.
    group.records.front()->rarity = 2.5f;
    return group;
}

MergeItemGroup SeasonChest1::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Beehive Chest")};
    // In the drop lists a pair holds a level and its weight. Here level 0 has 75 of 100 and level
    // 1 has 25, so three pieces in four are Wild Beehives on average.
    group.add(chest({.displayName = _("Small Beehive Chest"), .rarity = 50},
        {
            dropSet(_("Beehive Pieces"), 6, 6, {{SeasonItems1::ID, {{0, 75}, {1, 25}}}}),
            dropSet(_("Currency Pieces"), 0, 1, {{BanknotesItem::ID, {{0, 1}}}}),
        }));
    group.add(chest(
        {.displayName = _("Medium Beehive Chest"), .rarity = 100, .creationExperience = 3, .creationBanknotes = 3},
        {
            dropSet(_("Beehive Pieces"), 8, 10, {{SeasonItems1::ID, {{0, 40}, {1, 30}, {2, 20}, {3, 10}}}}),
            dropSet(_("Currency Pieces"), 1, 2, {{BanknotesItem::ID, {{0, 50}, {1, 50}}}}),
        }));
    // Higher chests reach further up the chain: the small one stops at level 1, the medium one at
    // 3 and this one at 4. The weights still add up to 100: 30 + 20 + 30 + 10 + 10.
    group.add(chest({.displayName = _("Big Beehive Chest"),
                        .rarity = 145,
                        .creationExperience = 9,
                        .specialShineItemType = SpecialShineItemType::WoodChest,
                        .creationBanknotes = 9},
        {
            dropSet(_("Beehive Pieces"), 13, 15, {{SeasonItems1::ID, {{0, 30}, {1, 20}, {2, 30}, {3, 10}, {4, 10}}}}),
            dropSet(_("Currency Pieces"), 1, 1, {{BanknotesItem::ID, {{1, 1}}}}),
        }));
    return group;
}

MergeItemGroup SpecialSeasonChest1::itemGroup()
{
    MergeItemGroup group{.id = ID, .displayName = _("Special Season Chest 1")};
    // NonMergeable belongs to this chest alone. The grand one below leaves the setting at its
    // default.
    group.add(chest({.displayName = _("Free Beehive Chest"),
                        .mergeAbility = MergeAbility::NonMergeable,
                        .specialShineItemType = SpecialShineItemType::WoodChest},
        {
            dropSet(_("Beehive Pieces"), 2, 5, {{SeasonItems1::ID, {{0, 75}, {1, 25}}}}),
            dropSet(_("Currency Pieces"), 0, 1, {{BanknotesItem::ID, {{0, 1}}}}),
        }));
    // Levels 0 and 1 are missing from the list, so the lowest piece is a Hive Frame. Level 5, the
    // Beehive, is the likeliest with 39 of 100.
    group.add(chest({.displayName = _("Grand Beehive Chest"),
                        .rarity = 495,
                        .specialShineItemType = SpecialShineItemType::SpecialChest},
        {
            dropSet(_("Beehive Pieces"), 10, 12, {{SeasonItems1::ID, {{2, 15}, {3, 15}, {4, 31}, {5, 39}}}}),
            dropSet(_("Currency Pieces"), 2, 3, {{BanknotesItem::ID, {{1, 1}}}}),
        }));
    return group;
}

}
