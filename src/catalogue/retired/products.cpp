/*
 * Keeps the groups of ten retired product chains so that their items can still be named and
 * swapped. Each itemGroup() fills a RetiredProduct and passes it to retiredProduct(), which writes
 * the four levels with their banknote replacements. The parent, source and mine ids only link the
 * group to others; they have no effect on what a level turns into.
 */
#include "catalogue/kit/tables.h"

namespace quarrytide {

namespace {

// What factories used to give. Every level counts as banknotes now.
struct RetiredProduct {
    const char* id;
    TranslationKey displayName;
    const char* parentGroup;
    // A vector, since a product may come from more than one source, as the chicken's does.
    std::vector<std::string> sources;
    const char* mine;
    // True for the five animal products and the bakery's, false for the other four.
    bool showGroupAtGameTest;
    // Position is level. The loop in retiredProduct() relies on exactly four; a shorter list would
    // still compile and leave value-initialized keys at the end.
    TranslationKey names[4];
};

// The description is a temporary in each caller; it lives until the call returns and is only read
// here.
MergeItemGroup retiredProduct(const RetiredProduct& product)
{
    MergeItemGroup group{.id = product.id,
        .displayName = product.displayName,
        .parentGroupId = product.parentGroup,
        .linkedMineId = product.mine,
        .linkedSourceId = product.sources,
        .showGroupAtGameTest = product.showGroupAtGameTest};
    // Levels 0, 1, 2 and 3 become banknotes of level 0, 1, 0 and 1. The third name is therefore
    // worth the same as the first: a Chicken is swapped for what an Egg is.
    for (int level = 0; level < 4; ++level)
        group.add({.displayName = product.names[level],
            .replaceWithGroupId = BanknotesItem::ID,
            .replaceWithLevel = level % 2});
    return group;
}

}

// Two sources lead here, the tutorial's wood source and the regular one; the other products list
// one.
MergeItemGroup ChickenAFProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Chicken Product"),
        .parentGroup = ChickenAnimalFactory::ID,
        .sources = {WoodSourceTutorial::ID, WoodSource::ID},
        .mine = MineWood::ID,
        .showGroupAtGameTest = true,
        .names = {_("Egg"), _("Egg Basket"), _("Chicken"), _("Laying Hen")}});
}

MergeItemGroup CowAFProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Cow Product"),
        .parentGroup = CowAnimalFactory::ID,
        .sources = {BambooSource::ID},
        .mine = MineBamboo::ID,
        .showGroupAtGameTest = true,
        .names = {_("Glass of Milk"), _("Canister of Milk"), _("Calf"), _("Cow")}});
}

MergeItemGroup PigAFProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Pig Product"),
        .parentGroup = PigAnimalFactory::ID,
        .sources = {MetalTileSource::ID},
        .mine = MineMetalTile::ID,
        .showGroupAtGameTest = true,
        .names = {_("Slice of bacon"), _("Pork"), _("Piggy"), _("Pig")}});
}

MergeItemGroup SheepAFProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Sheep Product"),
        .parentGroup = SheepAnimalFactory::ID,
        .sources = {HaySource::ID},
        .mine = MineHay::ID,
        .showGroupAtGameTest = true,
        .names = {_("Wool"), _("Wool Yarn"), _("Lamb"), _("Sheep")}});
}

MergeItemGroup BeeAFProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Bee Product"),
        .parentGroup = BeeAnimalFactory::ID,
        .sources = {BeehiveSource::ID},
        .mine = MineBeehive::ID,
        .showGroupAtGameTest = true,
        .names = {_("Honey Stick"), _("Honeycomb"), _("Jar of Honey"), _("Beehive")}});
}

// The parent is the retired bakery and not the animal factory that replaces it; the brick source
// and mine are the same pair that BakeryFactory names.
MergeItemGroup BakeryProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Bakery Product"),
        .parentGroup = BakeryFactory::ID,
        .sources = {BrickSource::ID},
        .mine = MineBrick::ID,
        .showGroupAtGameTest = true,
        .names = {_("Bread"), _("Cookies"), _("Donut"), _("Big Bread")}});
}

// Glass source and mine as in DairyPlantFactory; if one side changes, the other needs the same
// change to keep the links alike.
MergeItemGroup DairyPlantProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Dairy Plant Product"),
        .parentGroup = DairyPlantFactory::ID,
        .sources = {GlassSource::ID},
        .mine = MineGlass::ID,
        .showGroupAtGameTest = false,
        .names = {_("Cream"), _("Cheese"), _("Butter"), _("Yogurt")}});
}

MergeItemGroup FastFoodProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Fast Food Restaurant Product"),
        .parentGroup = FastFoodFactory::ID,
        .sources = {ConcreteSource::ID},
        .mine = MineConcrete::ID,
        .showGroupAtGameTest = false,
        .names = {_("Hot Dog"), _("Burritos"), _("Pizza"), _("Cheeseburger")}});
}

// Follows WeavingFactory with its iron source and mine. Shirt, at level 1, and Coat, at level 3,
// both end as level 1 banknotes.
MergeItemGroup WeavingProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Weaving Product"),
        .parentGroup = WeavingFactory::ID,
        .sources = {IronSource::ID},
        .mine = MineIron::ID,
        .showGroupAtGameTest = false,
        .names = {_("Fabric"), _("Shirt"), _("Sweater"), _("Coat")}});
}

// Blueberry Cake is level 2 and so falls back to level 0 banknotes, below the Honey Apple before
// it.
MergeItemGroup ConfectioneryProduct::itemGroup()
{
    return retiredProduct({.id = ID,
        .displayName = _("Confectionery Product"),
        .parentGroup = ConfectioneryFactory::ID,
        .sources = {SandstoneSource::ID},
        .mine = MineSandstone::ID,
        .showGroupAtGameTest = false,
        .names = {_("Honey Caramel"), _("Honey Apple"), _("Blueberry Cake"), _("Honey Cake")}});
}

}
