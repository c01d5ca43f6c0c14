/*
 * Makes a group of energy items from one table, in which a row's position is its level. Id and
 * table id come from the caller, so the groups differ in nothing else.
 */
#include "catalogue/kit/energy_family.h"

namespace quarrytide {

namespace {

struct EnergyLevel {
    TranslationKey displayName;
    int energy;
    float rarity;
    int creationReward; // experience and banknotes
};

// Rarity is half the energy in each row: 20 energy goes with 10, and 70 with 35.
constexpr EnergyLevel ENERGY[] = {
    {_("Small Bottle"), 1, 0.5f, 0},
    {_("One Bottle"), 5, 2.5f, 1},
    {_("Third Bottles"), 20, 10, 2},
    {_("Energy"), 70, 35, 3},
};

}

MergeItemGroup buildEnergy(const char* id, const char* tableId)
{
    MergeItemGroup group{.id = id,
        .displayName = _("Energy"),
        .itemDiscoveriesTab = DiscoveriesTabs::SpecialItem,
        .discoveriesGroupsOrder = 3,
        .itemGroupTableId = tableId};
    for (const EnergyLevel& row : ENERGY)
        group.add({.displayName = row.displayName,
            .rarity = row.rarity,
            .prohibitSelling = true,
            .prohibitAdvertising = true,
            .creationExperience = row.creationReward,
            .mergeConsumableType = MergeConsumableType::Energy,
            .consumableAmount = row.energy,
            .creationBanknotes = row.creationReward});
    return group;
}

}
