/*
 * Turns a table of drinks into a chain of population items, and has buildEnergy() make the energy
 * group of the same "second" table.
 */
#include "catalogue/kit/energy_family.h"

namespace quarrytide {

namespace {

struct CocktailLevel {
    TranslationKey displayName;
    int population;
    int creationReward; // experience and banknotes
    Vector2 itemCenterPoint;
    float itemPointerYOffset = 50;
};

// Population triples at each level, from 1 up to 243. The last two rows raise the pointer offset
// from 50 to 150.
constexpr CocktailLevel COCKTAILS[] = {
    {_("Raspberry Punch"), 1, 0, {0, -25}},
    {_("Cherry Sunrise Cocktail"), 3, 5, {0, -20}},
    {_("Blue Lagoon"), 9, 7, {-10, -20}},
    {_("Julep"), 27, 10, {-70, 30}},
    {_("Berry Cocktail"), 81, 15, {0, 30}, 150},
    {_("Huge Coconut Cocktail"), 243, 25, {0, 50}, 150},
};

}

MergeItemGroup Cocktail::itemGroup()
{
    MergeItemGroup group{.id = ID,
        .displayName = _("Tropical Cocktail"),
        .itemDiscoveriesTab = DiscoveriesTabs::Building,
        .itemGroupTableId = "second"};
    // Rarity 5 goes to the first level only: group.items is still empty while its initializer is
    // evaluated, before add() stores the item.
    for (const CocktailLevel& row : COCKTAILS)
        group.add({.displayName = row.displayName,
            .rarity = group.items.empty() ? 5.0f : 0,
            .creationExperience = row.creationReward,
            .itemPointerYOffset = row.itemPointerYOffset,
            .mergeConsumableType = MergeConsumableType::Population,
            .consumableAmount = row.population,
            .itemCenterPoint = row.itemCenterPoint,
            .creationBanknotes = row.creationReward});
    return group;
}

MergeItemGroup EnergySecondItem::itemGroup()
{
    return buildEnergy(ID, "second");
}

}
