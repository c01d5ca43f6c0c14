/*
 * Builds the nine mines of the main world, one group for each material. Every itemGroup hands
 * buildMine a filled-in description: its own ID, the IDs of the source and animal factory that
 * belong to the material, and a table of nine names. The mines differ in these values alone, apart
 * from wood, which also sets a reload time for the tutorial. Source and factory are passed as IDs,
 * not as built groups, so no other group has to exist before a mine is described.
 */
#include "catalogue/kit/mine_family.h"

namespace quarrytide {

namespace {

// The position gives a name its meaning, since the entries carry no level. Level L sits at index 2
// * (L - 1) and its reloading form right after it: level 3 is at 4, its reload at 5. The tutorial
// form closes the table at index 8. The mine tables below keep the same layout.
constexpr TranslationKey MINE_WOOD_NAMES[] = {
    _("Wood Mine L1"),
    _("Wood Mine reload L1"),
    _("Wood Mine L2"),
    _("Wood Mine reload L2"),
    _("Wood Mine L3"),
    _("Wood Mine reload 3"),
    _("Wood Mine L4"),
    _("Wood Mine reload 4"),
    _("Wood Mine reload tutorial"),
};

constexpr TranslationKey MINE_BAMBOO_NAMES[] = {
    _("Bamboo Mine L1"),
    _("Bamboo Mine reload L1"),
    _("Bamboo Mine L2"),
    _("Bamboo Mine reload L2"),
    _("Bamboo Mine L3"),
    _("Bamboo Mine reload 3"),
    _("Bamboo Mine L4"),
    _("Bamboo Mine reload 4"),
    _("Bamboo Mine reload tutorial"),
};

// The texts are translation keys, so their exact spelling counts. Evening out "reload 3" to match
// "reload L2" would make it a different key.
constexpr TranslationKey MINE_METAL_TILE_NAMES[] = {
    _("Metal Tile Mine L1"),
    _("Metal Tile Mine reload L1"),
    _("Metal Tile Mine L2"),
    _("Metal Tile Mine reload L2"),
    _("Metal Tile Mine L3"),
    _("Metal Tile Mine reload 3"),
    _("Metal Tile Mine L4"),
    _("Metal Tile Mine reload 4"),
    _("Metal Tile Mine reload tutorial"),
};

constexpr TranslationKey MINE_HAY_NAMES[] = {
    _("Hay Mine L1"),
    _("Hay Mine reload L1"),
    _("Hay Mine L2"),
    _("Hay Mine reload L2"),
    _("Hay Mine L3"),
    _("Hay Mine reload 3"),
    _("Hay Mine L4"),
    _("Hay Mine reload 4"),
    _("Hay Mine reload tutorial"),
};

constexpr TranslationKey MINE_BRICK_NAMES[] = {
    _("Brick Mine L1"),
    _("Brick Mine reload L1"),
    _("Brick Mine L2"),
    _("Brick Mine reload L2"),
    _("Brick Mine L3"),
    _("Brick Mine reload 3"),
    _("Brick Mine L4"),
    _("Brick Mine reload 4"),
    _("Brick Mine reload tutorial"),
};

constexpr TranslationKey MINE_GLASS_NAMES[] = {
    _("Glass Mine L1"),
    _("Glass Mine reload L1"),
    _("Glass Mine L2"),
    _("Glass Mine reload L2"),
    _("Glass Mine L3"),
    _("Glass Mine reload 3"),
    _("Glass Mine L4"),
    _("Glass Mine reload 4"),
    _("Glass Mine reload tutorial"),
};

// Nine entries are needed here as well, the tutorial form included, although the concrete mine
// sets no tutorial reload time of its own.
constexpr TranslationKey MINE_CONCRETE_NAMES[] = {
    _("Concrete Mine L1"),
    _("Concrete Mine reload L1"),
    _("Concrete Mine L2"),
    _("Concrete Mine reload L2"),
    _("Concrete Mine L3"),
    _("Concrete Mine reload 3"),
    _("Concrete Mine L4"),
    _("Concrete Mine reload 4"),
    _("Concrete Mine reload tutorial"),
};

constexpr TranslationKey MINE_IRON_NAMES[] = {
    _("Iron Mine L1"),
    _("Iron Mine reload L1"),
    _("Iron Mine L2"),
    _("Iron Mine reload L2"),
    _("Iron Mine L3"),
    _("Iron Mine reload 3"),
    _("Iron Mine L4"),
    _("Iron Mine reload 4"),
    _("Iron Mine reload tutorial"),
};

constexpr TranslationKey MINE_SANDSTONE_NAMES[] = {
    _("Sandstone Mine L1"),
    _("Sandstone Mine reload L1"),
    _("Sandstone Mine L2"),
    _("Sandstone Mine reload L2"),
    _("Sandstone Mine L3"),
    _("Sandstone Mine reload 3"),
    _("Sandstone Mine L4"),
    _("Sandstone Mine reload 4"),
    _("Sandstone Mine reload tutorial"),
};

}

// The one mine that sets tutorialReload. The other eight leave the field out, so it keeps the
// default that the description type gives it.
MergeItemGroup MineWood::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Wood Mine"),
        .source = WoodSource::ID,
        .animalFactory = ChickenAnimalFactory::ID,
        .tutorialReload = 30000,
        .names = MINE_WOOD_NAMES});
}

MergeItemGroup MineBamboo::itemGroup()
{
    // Designated initializers must follow the order in which the fields are declared, so a new
    // field can't be put at just any place in this list.
    return buildMine({.id = ID,
        .displayName = _("Bamboo Mine"),
        .source = BambooSource::ID,
        .animalFactory = CowAnimalFactory::ID,
        .names = MINE_BAMBOO_NAMES});
}

MergeItemGroup MineMetalTile::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Metal Tile Mine"),
        .source = MetalTileSource::ID,
        .animalFactory = PigAnimalFactory::ID,
        .names = MINE_METAL_TILE_NAMES});
}

MergeItemGroup MineHay::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Hay Mine"),
        .source = HaySource::ID,
        .animalFactory = SheepAnimalFactory::ID,
        .names = MINE_HAY_NAMES});
}

MergeItemGroup MineBrick::itemGroup()
{
    // The factory is the one that BrickSource names too. Mine and source of a material agree on it
    // throughout the main world, so a change of the pairing has to be made in both places.
    return buildMine({.id = ID,
        .displayName = _("Brick Mine"),
        .source = BrickSource::ID,
        .animalFactory = BakeryAnimalFactory::ID,
        .names = MINE_BRICK_NAMES});
}

MergeItemGroup MineGlass::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Glass Mine"),
        .source = GlassSource::ID,
        .animalFactory = DairyPlantAnimalFactory::ID,
        .names = MINE_GLASS_NAMES});
}

MergeItemGroup MineConcrete::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Concrete Mine"),
        .source = ConcreteSource::ID,
        .animalFactory = FastFoodAnimalFactory::ID,
        .names = MINE_CONCRETE_NAMES});
}

MergeItemGroup MineIron::itemGroup()
{
    return buildMine({.id = ID,
        .displayName = _("Iron Mine"),
        .source = IronSource::ID,
        .animalFactory = WeavingAnimalFactory::ID,
        .names = MINE_IRON_NAMES});
}

MergeItemGroup MineSandstone::itemGroup()
{
    // The names table has to be the one of the same material. All nine tables have the same type
    // and length, so the compiler accepts a mixed-up one and the mine would just carry wrong
    // names.
    return buildMine({.id = ID,
        .displayName = _("Sandstone Mine"),
        .source = SandstoneSource::ID,
        .animalFactory = ConfectioneryAnimalFactory::ID,
        .names = MINE_SANDSTONE_NAMES});
}

}
