/*
 * Describes the retired beehive chest in three levels and has buildChest make the group from the
 * table.
 */
#include "catalogue/kit/chest_family.h"

namespace quarrytide {

namespace {

// rarity, reward; material with weights; ingredients, blanks; products, heroes, currencies with weights
constexpr ChestLevel BEEHIVE_CHEST[] = {
    {6, 0, {3, 4}, {65, 35, 0}, {0, 1}, 60, {}, {0, 1}, {}, {0, 0}, 0, 0, 0},
    {17, 3, {4, 5}, {18, 41, 41}, {1, 2}, 0, {0, 1}, {1, 2}, {1, 1}, {50, 30}, 10, 5, 5},
    {45, 9, {8, 10}, {10, 30, 60}, {3, 4}, 0, {1, 2}, {3, 4}, {3, 3}, {30, 40}, 10, 10, 10},
};

}

// The three names match the rows by position. The material weights of each row add up to 100, for
// example 18 + 41 + 41 for the medium chest. The tab is None and the game test flag is off, as in
// the other retired beehive groups.
MergeItemGroup BeehiveChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Beehive Chest"),
        .tab = DiscoveriesTabs::None,
        .showGroupAtGameTest = false,
        .names = {_("Small Beehive Chest"), _("Medium Beehive Chest"), _("Big Beehive Chest")},
        .animalFactory = BeeAnimalFactory::ID,
        .materialAlias = _("Beehive Pieces"),
        .bigShine = SpecialShineItemType::WoodChest,
        .levels = BEEHIVE_CHEST});
}

}
