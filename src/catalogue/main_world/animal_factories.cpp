/*
 * Describes nine factory chains as constant rows and turns each into a merge group through
 * buildFactory. Each itemGroup call passes an id, a title, a place in the order, a level table and
 * a table of product weights, and gets a new group back by value. Five chains also name a source
 * and a mine; the other four name neither and set NonMergeable for their factory instead. The
 * order numbers run from 1 to 9 without a gap and agree with those of the chest groups that name
 * these factories.
 */
#include "catalogue/kit/factory_family.h"

namespace quarrytide {

namespace {

using enum FactoryRole;

// name, kind, time of construction, size, centre, extra object and its offset, whether a building can be sold
constexpr FactoryLevel CHICKEN[] = {
    {_("Small Stump")},
    {_("Log")},
    {_("Boards")},
    {_("Sawmill"), Building, 15000, {}, {0, -25}},
    {_("Carpentry Workshop"), Building, 40000, {0, 1}, {-50, 5}},
    {_("Carpenter's Conveyor"), Building, 60000, {0, 1}, {-50, 5}, true},
    {_("Furniture Factory"), Factory, 90000, {1, 1}, {0, 30}},
};

// Construction starts at the third row here, while CHICKEN starts at the fourth. Size and centre
// change together: rows without a size keep x at 0, {0, 1} moves it to -50, and {1, 1} brings it
// back to 0.
constexpr FactoryLevel COW[] = {
    {_("Bamboo")},
    {_("Bamboo Logs")},
    {_("Bamboo Frame"), Building, 40000, {}, {0, -40}},
    {_("Bamboo Building"), Building, 60000, {}, {0, -30}},
    {_("Bamboo Composition"), Building, 300000, {}, {0, -20}},
    {_("Small Conveyor"), Building, 900000, {0, 1}, {-50, 10}, true},
    {_("Paper Conveyor"), Building, 1800000, {0, 1}, {-50, 20}, true},
    {_("Paper Factory"), Factory, 3600000, {1, 1}, {0, 30}},
};

// Pig Pen gives its extra object an offset of -65. The two rows after it set only the flag and so
// take the default offset of FactoryLevel.
constexpr FactoryLevel PIG[] = {
    {_("Tile")},
    {_("Metal Tile")},
    {_("Metal Fence"), Building, 40000, {}, {0, -50}},
    {_("Corner Fence"), Building, 60000, {}, {0, -40}},
    {_("Paddock"), Building, 300000, {}, {0, -30}},
    {_("Pig Pen"), Building, 900000, {}, {0, -40}, true, -65},
    {_("Small Pigsty"), Building, 1800000, {0, 1}, {-50, 20}, true},
    {_("Large Pigsty"), Building, 3600000, {0, 1}, {-50, 20}, true},
    {_("Pigsty"), Factory, 7200000, {1, 1}, {0, 30}},
};

// The construction times equal those of PIG, FAST_FOOD and WEAVING row by row, from 40000 to
// 7200000. Changing them in one table alone puts the four chains out of step.
constexpr FactoryLevel SHEEP[] = {
    {_("Hay")},
    {_("Stack of Hay")},
    {_("Small Feeder"), Building, 40000, {}, {0, -45}},
    {_("Improved Feeder"), Building, 60000, {}, {0, -35}},
    {_("High Feeder"), Building, 300000, {}, {0, -30}},
    {_("Sheep Feeder"), Building, 900000, {}, {0, -20}, true, -65},
    {_("Sheep Barn"), Building, 1800000, {0, 1}, {-50, 20}, true, -65},
    {_("Sheep Stall"), Building, 3600000, {0, 1}, {-50, 20}, true, -65},
    {_("Wool Factory"), Factory, 7200000, {1, 1}, {0, 30}},
};

// Bakery Small has its centre at x -65, where the other {0, 1} rows of these tables use -50.
constexpr FactoryLevel BAKERY[] = {
    {_("Brick")},
    {_("Bricks")},
    {_("Brick Construction"), Building, 40000, {}, {0, -40}},
    {_("Furnace"), Building, 60000, {}, {0, -30}},
    {_("Bread Shop"), Building, 300000, {}, {0, -20}},
    {_("Bakery Small"), Building, 900000, {0, 1}, {-65, 10}, true},
    {_("Bakery"), Factory, 1800000, {1, 1}, {0, 50}},
};

// The first letter of the crate's name is a Cyrillic Es, so the string differs from one typed with
// a Latin C, and a lookup by the Latin spelling would not match it. Dairy Shop has the only
// positive offset for an extra object, 20.
constexpr FactoryLevel DAIRY_PLANT[] = {
    {_("Glass")},
    {_("Big Bottle")},
    {_("Bottle \u0421rate"), Building, 40000, {}, {0, -40}},
    {_("Butter Churn"), Building, 60000, {}, {0, -40}},
    {_("Big Butter Churn"), Building, 300000, {}, {0, -30}},
    {_("Dairy Shop"), Building, 900000, {}, {0, -30}, true, 20},
    {_("Small Dairy Plant"), Building, 1800000, {0, 1}, {-50, 20}, true},
    {_("Dairy Plant"), Factory, 3600000, {1, 1}, {0, 30}},
};

// Both eateries have an extra object but no size of their own, so their centre stays at x 0.
constexpr FactoryLevel FAST_FOOD[] = {
    {_("Block")},
    {_("Concrete Blocks")},
    {_("Concrete Structure"), Building, 40000, {}, {0, -35}},
    {_("Concrete Box"), Building, 60000, {}, {0, -35}},
    {_("Concrete Building"), Building, 300000, {}, {0, -35}},
    {_("Eatery"), Building, 900000, {}, {0, -20}, true},
    {_("Big Eatery"), Building, 1800000, {}, {0, -20}, true},
    {_("Little Restaurant"), Building, 3600000, {0, 1}, {-50, 10}, true},
    {_("Fast Food Restaurant"), Factory, 7200000, {1, 1}, {0, 50}},
};

// Big weaving plant is the one row with size {1, 0}, and its centre moves to x +50, the opposite
// way from the {0, 1} rows.
constexpr FactoryLevel WEAVING[] = {
    {_("Iron Ingots")},
    {_("Mini Sewing Machine")},
    {_("Sewing Machine"), Building, 40000, {}, {0, -30}},
    {_("Handloom"), Building, 60000, {}, {0, -30}},
    {_("Loom"), Building, 300000, {}, {0, -30}},
    {_("Large Loom"), Building, 900000, {}, {0, -30}, true},
    {_("Weaving Mill"), Building, 1800000, {}, {0, -20}, true},
    {_("Big weaving plant"), Building, 3600000, {1, 0}, {50, 20}, true},
    {_("Weaving Factory"), Factory, 7200000, {1, 1}, {0, 30}},
};

// Fields are given by position, so Tunnel Furnace has to write false and an offset to reach the
// last flag. That flag lets the building be sold, and no other row in these tables sets it.
constexpr FactoryLevel CONFECTIONERY[] = {
    {_("Sandstone")},
    {_("Sandstone blocks")},
    {_("Sandstone masonry"), Building, 40000, {}, {0, -40}},
    {_("Tunnel Furnace"), Building, 60000, {}, {0, -10}, false, -55, true},
    {_("Big Tunnel Furnace"), Building, 300000, {}, {0, -10}},
    {_("Confectionery Tunnel"), Building, 900000, {}, {0, -10}, true},
    {_("Confectionery conveyor"), Building, 1800000, {}, {0, -10}, true},
    {_("Confectionery Mill"), Building, 3600000, {0, 1}, {-50, 20}, true},
    {_("Confectionery Plant"), Building, 7200000, {0, 1}, {-50, 20}, true},
    {_("Confectionery Factory"), Factory, 14400000, {1, 1}, {0, 30}},
};

// What the factories give, by weight.
constexpr FactoryProduct EVEN_PRODUCTS[] = {
    {PopulationBuildings::ID, 20}, {EnergyItem::ID, 40}, {IngredientChest::ID, 40}};

// Compared with EVEN_PRODUCTS, 20 points move from chests to energy. Each product table adds up to
// 100, so a weight reads as a percentage; keep the sum when changing one.
constexpr FactoryProduct BAKERY_PRODUCTS[] = {
    {PopulationBuildings::ID, 20}, {EnergyItem::ID, 60}, {IngredientChest::ID, 20}};

// The reverse of BAKERY_PRODUCTS: chests hold 60 and energy 20.
constexpr FactoryProduct CHEST_PRODUCTS[] = {
    {PopulationBuildings::ID, 20}, {EnergyItem::ID, 20}, {IngredientChest::ID, 60}};

// Energy stands in two entries.
constexpr FactoryProduct ENERGY_PRODUCTS[] = {
    {PopulationBuildings::ID, 20}, {EnergyItem::ID, 40}, {EnergyItem::ID, 20}, {IngredientChest::ID, 20}};

}

// The class name says chicken, but the group is displayed as a furniture factory and its chain
// starts from wood.
MergeItemGroup ChickenAnimalFactory::itemGroup()
{
    MergeItemGroup group = buildFactory({.id = ID,
        .displayName = _("Furniture Factory"),
        .order = 1,
        .factoryMergeAbility = MergeAbility::NonMergeable,
        .levels = CHICKEN,
        .products = EVEN_PRODUCTS});
    // This has to follow the build, since it changes the last record that buildFactory left, and
    // back() needs a group that is not empty.
    group.records.back()->levelOverlayWidgetOffset = -40;
    return group;
}

// Displayed as a paper factory with a bamboo chain; BambooChest refers to it by this ID.
MergeItemGroup CowAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Paper Factory"),
        .order = 3,
        .factoryMergeAbility = MergeAbility::NonMergeable,
        .levels = COW,
        .products = EVEN_PRODUCTS});
}

// Energy's two entries of 40 and 20 add up to 60 of 100, the share that BAKERY_PRODUCTS gives it
// in one entry.
MergeItemGroup PigAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Pig Farm"),
        .order = 5,
        .factoryMergeAbility = MergeAbility::NonMergeable,
        .levels = PIG,
        .products = ENERGY_PRODUCTS});
}

MergeItemGroup SheepAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Sheep Farm"),
        .order = 7,
        .factoryMergeAbility = MergeAbility::NonMergeable,
        .levels = SHEEP,
        .products = CHEST_PRODUCTS});
}

// With a source and a mine named, factoryMergeAbility is not set and keeps the default of the
// description. The four chains below do the same.
MergeItemGroup BakeryAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Bakery Factory"),
        .order = 2,
        .source = BrickSource::ID,
        .mine = MineBrick::ID,
        .levels = BAKERY,
        .products = BAKERY_PRODUCTS});
}

MergeItemGroup DairyPlantAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Dairy Plant"),
        .order = 4,
        .source = GlassSource::ID,
        .mine = MineGlass::ID,
        .levels = DAIRY_PLANT,
        .products = CHEST_PRODUCTS});
}

MergeItemGroup FastFoodAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Fast Food Restaurant"),
        .order = 6,
        .source = ConcreteSource::ID,
        .mine = MineConcrete::ID,
        .levels = FAST_FOOD,
        .products = EVEN_PRODUCTS});
}

MergeItemGroup WeavingAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Weaving Factory"),
        .order = 8,
        .source = IronSource::ID,
        .mine = MineIron::ID,
        .levels = WEAVING,
        .products = ENERGY_PRODUCTS});
}

// The longest of the nine chains, with ten rows, and the last in the order.
MergeItemGroup ConfectioneryAnimalFactory::itemGroup()
{
    return buildFactory({.id = ID,
        .displayName = _("Confectionery Factory"),
        .order = 9,
        .source = SandstoneSource::ID,
        .mine = MineSandstone::ID,
        .levels = CONFECTIONERY,
        .products = CHEST_PRODUCTS});
}

}
