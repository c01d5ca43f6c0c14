/*
 * Describes the retired bee farm as ten levels, of which the last is the factory, and has
 * buildFactory make the group from them and the list of products.
 */
#include "catalogue/kit/factory_family.h"

namespace quarrytide {

namespace {

using enum FactoryRole;

// name, kind, time of construction, size, centre, extra object
constexpr FactoryLevel BEE[] = {
    {_("Wild Beehive")},
    {_("Honeycomb")},
    {_("Hive Frame"), Building, 40000, {}, {0, -40}},
    {_("Unfinished Beehive"), Building, 60000, {}, {0, -30}},
    {_("Small Beehive"), Building, 300000, {}, {0, -10}},
    {_("Beehive"), Building, 900000, {}, {0, -10}, true},
    {_("Large Beehive"), Building, 1800000, {}, {0, -10}, true},
    {_("Small Apiary"), Building, 3600000, {0, 1}, {-50, 20}, true},
    {_("Apiary"), Building, 7200000, {0, 1}, {-50, 20}, true},
    {_("Apiary Factory"), Factory, 14400000, {1, 1}, {0, 30}},
};

// The numbers are weights that add up to 100: 20 + 40 + 40. A new product needs its share taken
// from the others to keep that sum.
constexpr FactoryProduct BEE_PRODUCTS[] = {
    {PopulationBuildings::ID, 20}, {EnergyItem::ID, 40}, {IngredientChest::ID, 40}};

}

// Chest, mine and source of the beehives refer to this group by its ID.
MergeItemGroup BeeAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Bee Farm"),
        .tab = DiscoveriesTabs::None,
        .showGroupAtGameTest = false,
        .factoryMergeAbility = MergeAbility::NonMergeable,
        .levels = BEE,
        .products = BEE_PRODUCTS});
}

}
