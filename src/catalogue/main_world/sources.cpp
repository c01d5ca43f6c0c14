/*
 * Builds the nine sources of the main world from tables handed to buildSource. Each itemGroup
 * combines a plan, made of levels, phases and draw rows, with names, pointer offsets and the IDs
 * of its chest and animal factory. The level number ties the tables together: it is the index into
 * levels, names and offsets, and the first field of a phase row. A level inserted in one table
 * alone would therefore shift everything after it against the others. Chest and factory are linked
 * by ID, so neither group has to be built first.
 */
#include "catalogue/kit/source_family.h"

namespace quarrytide {

namespace {

using enum SourceRole;
// Marks a closing phase without a crate in the tables below. A 0 would not do, since that is a
// valid level, the one of the first crate.
constexpr int NONE = SourcePhases::NONE;

// level, draw rows; the closing phase's time, energy, experience, crate and chest
constexpr SourcePhases WOOD_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12345", 300000, 17, 17, NONE, 2},
    {9, "1113", 120000, 12, 15, NONE, 1},
    {10, "12345678", 2400000, 30, 30, NONE, 2},
};

// role, rarity, experience and banknotes for creating, experience for removing, phases
constexpr SourceLevel SHORT_LEVELS[] = {
    {Crate, 4, 0, 0, 1, 0},
    {Source, 4, 1, 1, 0, 2},
    {Crate, 12, 2, 2, 2, 0},
    {Source, 12, 3, 3, 0, 4},
    {Crate, 36, 4, 4, 4, 0},
    {Source, 36, 5, 5, 0, 6},
    {Obstacle, 0, 4, 0, 0, 4},
    {Obstacle, 0, 5, 0, 0, 5},
    {Obstacle, 0, 6, 0, 0, 6},
    {Obstacle, 0, 7, 0, 0, 9},
};

// Each digit of the draw rows is one phase and the closing phase comes on top, which gives the
// limit in the last field of SHORT_LEVELS. Level 3 has "123", so 3 + 1 = 4, and level 9 has eight
// digits, so 8 + 1 = 9. A longer string needs a higher limit there. The crates at levels 0, 2 and
// 4 have no phases and therefore no row.
constexpr SourcePhases SHORT_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12395", 2400000, 17, 17, NONE, 2},
    {9, "12395678", 2400000, 30, 30, NONE, 2},
};

// The last level has three phases fewer than its limit.
constexpr SourcePhases BRICK_PHASES[] = {
    {1, "1", 15000, 7, 7, 2, 0},
    {3, "123", 60000, 12, 12, 4, 1},
    {5, "12345", 300000, 17, 17, NONE, 2},
    {6, "123", 30000, 12, 12, NONE, 0},
    {7, "1234", 300000, 15, 15, NONE, 1},
    {8, "12345", 600000, 17, 17, NONE, 2},
    {9, "12345", 900000, 17, 17, NONE, 2},
};

// Wood keeps the levels and draw rows of the long plan and replaces just the phases, so a change
// to the levels of LONG_SOURCE reaches wood too.
const SourcePlan WOOD_SOURCE{LONG_SOURCE.levels, WOOD_PHASES, LONG_SOURCE.drawRows};
// Ten levels instead of the eleven that the long names tables have. The digits in its phases still
// refer to the draw rows of LONG_SOURCE, so reordering those rows changes the short sources as
// well.
const SourcePlan SHORT_SOURCE{SHORT_LEVELS, SHORT_PHASES, LONG_SOURCE.drawRows};
// Differs from SHORT_SOURCE at levels 8 and 9 alone: other draw rows and shorter closing phases,
// 600000 and 900000 in place of 2400000.
const SourcePlan BRICK_SOURCE{SHORT_LEVELS, BRICK_PHASES, LONG_SOURCE.drawRows};

// Offsets of the item pointer, by level.
constexpr float LOW_ON_SMALL[] = {50, 15, 50, 50, 50, 50, 15, 50, 50, 50, 50};
// The crates at levels 0, 2 and 4 have 50 and everything else has 15. The table has eleven entries
// for the long plans; with a ten-level plan the last one has no level to belong to.
constexpr float LOW[] = {50, 15, 50, 15, 50, 15, 15, 15, 15, 15, 15};
// Like LOW, but with 20 for the big source at level 5, the big obstacle at 8 and the huge one at
// 10.
constexpr float HAY_POINTERS[] = {50, 15, 50, 15, 50, 20, 15, 15, 20, 15, 20};
// Ten entries, to fit the short plan. It departs from LOW at level 8, the big obstacle, which has
// 50 instead of 15.
constexpr float SANDSTONE_POINTERS[] = {50, 15, 50, 15, 50, 15, 15, 15, 50, 15};

// Eleven names for the long levels: crate and source take turns from 0 to 5, and the obstacles
// follow from 6. The extra obstacle at index 9 is what pushes the huge one to 10.
constexpr TranslationKey WOOD_NAMES[] = {
    _("Box with Sprout"),
    _("Small Wood Source"),
    _("Basket with Sprout"),
    _("Medium Wood Source"),
    _("Barrel with Sprout"),
    _("Big Wood Source"),
    _("Small Wood Obstacle"),
    _("Medium Wood Obstacle"),
    _("Big Wood Obstacle"),
    _("Medium Wood Obstacle 3min"),
    _("Huge Wood Obstacle"),
};

// Ten names in the order of SHORT_LEVELS, so the huge obstacle is at index 9 here, not at 10 as in
// the long tables.
constexpr TranslationKey BRICK_NAMES[] = {
    _("Bag of Clay"),
    _("Small Brick Source"),
    _("Form for Bricks"),
    _("Medium Brick Source"),
    _("Trough with Bricks"),
    _("Big Brick Source"),
    _("Small Brick Obstacle"),
    _("Medium Brick Obstacle"),
    _("Big Brick Obstacle"),
    _("Huge Brick Obstacle"),
};

// Indices 8 and 9 share one name on purpose of position: both levels need an entry, and dropping
// one would move the huge obstacle from 10 to 9.
constexpr TranslationKey BAMBOO_NAMES[] = {
    _("Box with Bamboo"),
    _("Small Bamboo Source"),
    _("Basket with Bamboo"),
    _("Medium Bamboo Source"),
    _("Barrel with Bamboo"),
    _("Big Bamboo Source"),
    _("Small Bamboo Obstacle"),
    _("Medium Bamboo Obstacle"),
    _("Big Bamboo Obstacle"),
    _("Big Bamboo Obstacle"),
    _("Huge Bamboo Obstacle"),
};

constexpr TranslationKey GLASS_NAMES[] = {
    _("Glass Aquarium"),
    _("Small Glass Source"),
    _("Sandbag"),
    _("Medium Glass Source"),
    _("Vat of Sand"),
    _("Big Glass Source"),
    _("Small Glass Obstacle"),
    _("Medium Glass Obstacle"),
    _("Big Glass Obstacle"),
    _("Huge Glass Obstacle"),
};

// Follows the long layout, with the 3min obstacle at index 9. Using this table with a short plan
// would give the last level that name.
constexpr TranslationKey METAL_TILE_NAMES[] = {
    _("Metal roll"),
    _("Small Metal Tile Source"),
    _("Large Metal roll"),
    _("Medium Metal Tile Source"),
    _("Machine roll"),
    _("Big Metal Tile Source"),
    _("Small Metal Tile Obstacle"),
    _("Medium Metal Tile Obstacle"),
    _("Big Metal Tile Obstacle"),
    _("Medium Metal Tile Obstacle 3min"),
    _("Huge Metal Tile Obstacle"),
};

constexpr TranslationKey CONCRETE_NAMES[] = {
    _("Bag of Cement"),
    _("Small Concrete Source"),
    _("Bucket of Cement"),
    _("Medium Concrete Source"),
    _("Wheelbarrow with cement"),
    _("Big Concrete Source"),
    _("Small Concrete Obstacle"),
    _("Medium Concrete Obstacle"),
    _("Big Concrete Obstacle"),
    _("Huge Concrete Obstacle"),
};

// The offsets in HAY_POINTERS are matched to these eleven positions, so the two tables have to
// change together.
constexpr TranslationKey HAY_NAMES[] = {
    _("Bucket with grass"),
    _("Small Hay Source"),
    _("Tray with grass"),
    _("Medium Hay Source"),
    _("Artificial lawn"),
    _("Big Hay Source"),
    _("Small Hay Obstacle"),
    _("Medium Hay Obstacle"),
    _("Big Hay Obstacle"),
    _("Medium Hay Obstacle 3min"),
    _("Huge Hay Obstacle"),
};

// The fifth name begins with a Cyrillic letter.
constexpr TranslationKey IRON_NAMES[] = {
    _("Bucket of iron ore"),
    _("Small Iron Source"),
    _("Wheelbarrow with Iron"),
    _("Medium Iron Source"),
    _("\u0421art with Iron"),
    _("Big Iron Source"),
    _("Small Iron Obstacle"),
    _("Medium Iron Obstacle"),
    _("Big Iron Obstacle"),
    _("Huge Iron Obstacle"),
};

// The fifth name begins with a Cyrillic letter.
constexpr TranslationKey SANDSTONE_NAMES[] = {
    _("Ladle with sandstone"),
    _("Small Sandstone Source"),
    _("Wheelbarrow with sandstone"),
    _("Medium Sandstone Source"),
    _("\u0421art with sandstone"),
    _("Big Sandstone Source"),
    _("Small Sandstone Obstacle"),
    _("Medium Sandstone Obstacle"),
    _("Big Sandstone Obstacle"),
    _("Huge Sandstone Obstacle"),
};

}

// Plan, offsets and names all have eleven entries here. The order value runs from 1 to 9 through
// the sources in this namespace, without gaps or repeats, and rises in the same sequence as their
// entries in the registry.
MergeItemGroup WoodSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Wood Source"),
        .order = 1,
        .animalFactory = ChickenAnimalFactory::ID,
        .chest = WoodChest::ID,
        .plan = WOOD_SOURCE,
        .pointerOffsets = LOW_ON_SMALL,
        .names = WOOD_NAMES});
}

MergeItemGroup BrickSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Brick Source"),
        .order = 2,
        .animalFactory = BakeryAnimalFactory::ID,
        .chest = BrickChest::ID,
        .plan = BRICK_SOURCE,
        .pointerOffsets = LOW,
        .names = BRICK_NAMES});
}

// The plan comes from the shared kit, not from a table above. The names and offsets have eleven
// entries to go with it.
MergeItemGroup BambooSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Bamboo Source"),
        .order = 3,
        .animalFactory = CowAnimalFactory::ID,
        .chest = BambooChest::ID,
        .plan = TWIN_SOURCE,
        .pointerOffsets = LOW_ON_SMALL,
        .names = BAMBOO_NAMES});
}

MergeItemGroup GlassSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Glass Source"),
        .order = 4,
        .animalFactory = DairyPlantAnimalFactory::ID,
        .chest = GlassChest::ID,
        .plan = SHORT_SOURCE,
        .pointerOffsets = LOW,
        .names = GLASS_NAMES});
}

// Takes the long plan unchanged, as hay does, so its phases can't be tuned here without a plan of
// its own such as wood has.
MergeItemGroup MetalTileSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Metal Tile Source"),
        .order = 5,
        .animalFactory = PigAnimalFactory::ID,
        .chest = MetalTileChest::ID,
        .plan = LONG_SOURCE,
        .pointerOffsets = LOW,
        .names = METAL_TILE_NAMES});
}

// Glass, concrete, iron and sandstone share SHORT_SOURCE. An edit to its levels or phases changes
// all four at once.
MergeItemGroup ConcreteSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Concrete Source"),
        .order = 6,
        .animalFactory = FastFoodAnimalFactory::ID,
        .chest = ConcreteChest::ID,
        .plan = SHORT_SOURCE,
        .pointerOffsets = LOW,
        .names = CONCRETE_NAMES});
}

MergeItemGroup HaySource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Hay Source"),
        .order = 7,
        .animalFactory = SheepAnimalFactory::ID,
        .chest = HayChest::ID,
        .plan = LONG_SOURCE,
        .pointerOffsets = HAY_POINTERS,
        .names = HAY_NAMES});
}

MergeItemGroup IronSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Iron Source"),
        .order = 8,
        .animalFactory = WeavingAnimalFactory::ID,
        .chest = IronChest::ID,
        .plan = SHORT_SOURCE,
        .pointerOffsets = LOW,
        .names = IRON_NAMES});
}

// The short plan with its own offsets. Names, levels and offsets have ten entries each.
MergeItemGroup SandstoneSource::itemGroup()
{
    return buildSource({.id = ID,
        .displayName = _("Sandstone Source"),
        .order = 9,
        .animalFactory = ConfectioneryAnimalFactory::ID,
        .chest = SandstoneChest::ID,
        .plan = SHORT_SOURCE,
        .pointerOffsets = SANDSTONE_POINTERS,
        .names = SANDSTONE_NAMES});
}

}
