/*
 * Builds nine chest groups, one for the material of each factory chain, through buildChest. All of
 * them share the MATERIAL_CHEST levels, so a change there reaches every group here. What differs
 * is the text, the shine type, and the factory whose ID ties the chest to its material. The order
 * numbers are the same as those of the factories, so a chest and its factory should be moved
 * together.
 */
#include "catalogue/kit/chest_family.h"

namespace quarrytide {

// The factory's name does not show the link: the chain of ChickenAnimalFactory starts with a
// stump, a log and boards. The three names go from small to big.
MergeItemGroup WoodChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Wood Chest"),
        .order = 1,
        .names = {_("Small Wood Chest"), _("Medium Wood Chest"), _("Big Wood Chest")},
        .animalFactory = ChickenAnimalFactory::ID,
        .materialAlias = _("Wood Pieces"),
        .bigShine = SpecialShineItemType::WoodChest,
        .levels = MATERIAL_CHEST});
}

// BakeryAnimalFactory starts from bricks, and both groups have order 2.
MergeItemGroup BrickChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Brick Chest"),
        .order = 2,
        .names = {_("Small Brick Chest"), _("Medium Brick Chest"), _("Big Brick Chest")},
        .animalFactory = BakeryAnimalFactory::ID,
        .materialAlias = _("Brick Pieces"),
        .bigShine = SpecialShineItemType::BrickChest,
        .levels = MATERIAL_CHEST});
}

// CowAnimalFactory is the bamboo chain that ends in the Paper Factory.
MergeItemGroup BambooChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Bamboo Chest"),
        .order = 3,
        .names = {_("Small Bamboo Chest"), _("Medium Bamboo Chest"), _("Big Bamboo Chest")},
        .animalFactory = CowAnimalFactory::ID,
        .materialAlias = _("Bamboo Pieces"),
        .bigShine = SpecialShineItemType::BambooChest,
        .levels = MATERIAL_CHEST});
}

// DairyPlantAnimalFactory starts with glass, hence the alias for its pieces.
MergeItemGroup GlassChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Glass Chest"),
        .order = 4,
        .names = {_("Small Glass Chest"), _("Medium Glass Chest"), _("Big Glass Chest")},
        .animalFactory = DairyPlantAnimalFactory::ID,
        .materialAlias = _("Glass Pieces"),
        .bigShine = SpecialShineItemType::GlassChest,
        .levels = MATERIAL_CHEST});
}

// Metal tiles are the first levels of PigAnimalFactory.
MergeItemGroup MetalTileChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Metal Tile Chest"),
        .order = 5,
        .names = {_("Small Metal Tile Chest"), _("Medium Metal Tile Chest"), _("Big Metal Tile Chest")},
        .animalFactory = PigAnimalFactory::ID,
        .materialAlias = _("Metal Tile Pieces"),
        .bigShine = SpecialShineItemType::MetalTileChest,
        .levels = MATERIAL_CHEST});
}

// Belongs to FastFoodAnimalFactory, whose first rows are concrete blocks; both have order 6.
MergeItemGroup ConcreteChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Concrete Chest"),
        .order = 6,
        .names = {_("Small Concrete Chest"), _("Medium Concrete Chest"), _("Big Concrete Chest")},
        .animalFactory = FastFoodAnimalFactory::ID,
        .materialAlias = _("Concrete Pieces"),
        .bigShine = SpecialShineItemType::ConcreteChest,
        .levels = MATERIAL_CHEST});
}

// SheepAnimalFactory starts with hay and has order 7 as well.
MergeItemGroup HayChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Hay Chest"),
        .order = 7,
        .names = {_("Small Hay Chest"), _("Medium Hay Chest"), _("Big Hay Chest")},
        .animalFactory = SheepAnimalFactory::ID,
        .materialAlias = _("Hay Pieces"),
        .bigShine = SpecialShineItemType::HayChest,
        .levels = MATERIAL_CHEST});
}

// WeavingAnimalFactory starts from iron ingots.
MergeItemGroup IronChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Iron Chest"),
        .order = 8,
        .names = {_("Small Iron Chest"), _("Medium Iron Chest"), _("Big Iron Chest")},
        .animalFactory = WeavingAnimalFactory::ID,
        .materialAlias = _("Iron Pieces"),
        .bigShine = SpecialShineItemType::IronChest,
        .levels = MATERIAL_CHEST});
}

// Closes the order at 9, as ConfectioneryAnimalFactory does among the factories.
MergeItemGroup SandstoneChest::itemGroup()
{
    return buildChest({.id = ID,
        .displayName = _("Sandstone Chest"),
        .order = 9,
        .names = {_("Small Sandstone Chest"), _("Medium Sandstone Chest"), _("Big Sandstone Chest")},
        .animalFactory = ConfectioneryAnimalFactory::ID,
        .materialAlias = _("Sandstone Pieces"),
        .bigShine = SpecialShineItemType::SandstoneChest,
        .levels = MATERIAL_CHEST});
}

}
