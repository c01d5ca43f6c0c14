/*
 * Rebuilds five retired factory chains from small tables so that items on old boards still have a
 * definition and a replacement. Each itemGroup() hands one RetiredFactory to retiredFactory(),
 * which walks its rows, has retiredLevel() turn each row into an item, and then gives the last one
 * its producing role. A row's position is its level, so inserting or removing one shifts
 * replacements, construction times and experience together.
 */
#include "catalogue/kit/tables.h"

#include <span>

namespace quarrytide {

namespace {

// The first factories. Old boards that hold their levels get those of the animal factories that took their place; the
// levels as they were stay here, since migrations look at them.
struct RetiredLevel {
    TranslationKey displayName;
    MergeSize size = {};
    bool allowSelling = false;
    bool useAsExtraObject = false;
    // Copied to every level, even those that don't set useAsExtraObject; only the Dairy Shop
    // departs from -55, with 20.
    int extraObjectOffsetY = -55;
    bool showInfo = false;
};

// One chain as data. Fields left out of a designated initializer take their defaults, which is why
// only the bakery names missingLevels.
struct RetiredFactory {
    const char* id;
    TranslationKey displayName;
    const char* replacement;
    int missingLevels = 0; // how much shorter the new chain is, at its start
    FactoryType factoryType;
    const char* source;
    const char* mine;
    // A view, not a copy: the level tables have static storage and so outlive it.
    std::span<const RetiredLevel> levels;
};

// Indexed by level and shared by the five chains. Its ten entries just cover the longest table,
// confectionery; an eleventh row would read past the end. Shorter chains use the front part, so
// the bakery's top level 7 takes 3600000.
constexpr int64_t RETIRED_CONSTRUCTION[] = {0, 0, 40000, 60000, 300000, 900000, 1800000, 3600000, 7200000, 14400000};

// Makes the item for one row, the top one included; retiredFactory() then changes what differs
// there. The level must lie within both the table and RETIRED_CONSTRUCTION, as nothing here checks
// it.
MergeItem retiredLevel(const RetiredFactory& factory, int level)
{
    const RetiredLevel& row = factory.levels[static_cast<size_t>(level)];
    // With weaving's nine rows top is 8, so levels 0 to 6 merge while 7 and 8 don't: the factory
    // asks for four of level 7 instead.
    const int top = static_cast<int>(factory.levels.size()) - 1;
    // Levels 0 and 1 count as materials: they can be sold whatever their row says, give 1 and 2
    // experience on removal, and have no construction time.
    const bool isMaterial = level < 2;
    // Levels that the new chain lacks become level 0 banknotes. With missingLevels 1, old level 0
    // turns into banknotes, 1 into new level 0 and 7 into new level 6.
    const bool isReplaced = level >= factory.missingLevels;
    return {.displayName = row.displayName,
        .size = row.size,
        .mergeAbility = level < top - 1 ? MergeAbility::Mergeable : MergeAbility::NonMergeable,
        .rarity = level == 0 ? 1.0f : 0.0f,
        .constructionDuration = RETIRED_CONSTRUCTION[level],
        .creationExperience = level,
        .removingExperience = isMaterial ? level + 1 : 0,
        .specialItemType = isMaterial ? SpecialItemType::None : SpecialItemType::Buildings,
        .allowSelling = isMaterial || row.allowSelling,
        .replaceWithGroupId = isReplaced ? factory.replacement : BanknotesItem::ID,
        .replaceWithLevel = isReplaced ? level - factory.missingLevels : 0,
        .extraObjectOffsetY = row.extraObjectOffsetY,
        .useAsExtraObject = row.useAsExtraObject,
        .showInfo = row.showInfo};
}

// Needs at least two rows, since the last one is added on its own and refers to the level below
// it.
MergeItemGroup retiredFactory(const RetiredFactory& factory)
{
    MergeItemGroup group{.id = factory.id, .displayName = factory.displayName, .showGroupAtGameTest = false};
    const int top = static_cast<int>(factory.levels.size()) - 1;
    for (int level = 0; level < top; ++level) group.add(retiredLevel(factory, level));

    // The last row is added apart from the loop because add() hands back the stored item, which
    // then gets the factory's fields. Nothing more is added while the reference is in use.
    MergeItem& producing = group.add(retiredLevel(factory, top));
    // Replaces the Buildings type that retiredLevel() gives to levels from 2 up.
    producing.specialItemType = SpecialItemType::Factory;
    producing.factoryType = factory.factoryType;
    producing.connectedSourceGroupId = factory.source;
    producing.connectedMineGroupId = factory.mine;
    // Four of the level just below, named by serialized id: for weaving that is level 7, the Big
    // weaving plant.
    producing.requiredItems.emplace().necessaryItems = {{MergeItemId{factory.id, top - 1}.serializeId(), 4}};
    return group;
}

constexpr RetiredLevel WEAVING[] = {
    {.displayName = _("Iron Ingots")},
    {.displayName = _("Mini Sewing Machine")},
    {.displayName = _("Sewing Machine")},
    {.displayName = _("Handloom"), .useAsExtraObject = true},
    {.displayName = _("Loom")},
    {.displayName = _("Large Loom")},
    {.displayName = _("Weaving Mill"), .useAsExtraObject = true},
    {.displayName = _("Big weaving plant"), .size = {1, 0}},
    {.displayName = _("Weaving Factory"), .size = {1, 1}, .showInfo = true},
};

// Ten rows, the most that RETIRED_CONSTRUCTION can serve. The Tunnel Furnace at level 3 is the one
// row that can be sold beyond the two materials.
constexpr RetiredLevel CONFECTIONERY[] = {
    {.displayName = _("Sandstone")},
    {.displayName = _("Sandstone blocks")},
    {.displayName = _("Sandstone masonry")},
    {.displayName = _("Tunnel Furnace"), .allowSelling = true},
    {.displayName = _("Big Tunnel Furnace")},
    {.displayName = _("Confectionery Tunnel")},
    {.displayName = _("Confectionery conveyor"), .useAsExtraObject = true},
    {.displayName = _("Confectionery Mill"), .size = {0, 1}},
    {.displayName = _("Confectionery Plant"), .size = {0, 1}},
    {.displayName = _("Confectionery Factory"), .size = {1, 1}},
};

constexpr RetiredLevel BAKERY[] = {
    {.displayName = _("Brick")},
    {.displayName = _("Bricks")},
    {.displayName = _("Little Brick Construction")},
    {.displayName = _("Brick Construction")},
    {.displayName = _("Furnace")},
    {.displayName = _("Bread Shop"), .useAsExtraObject = true},
    {.displayName = _("Bakery Small"), .size = {0, 1}},
    {.displayName = _("Bakery"), .size = {1, 1}},
};

constexpr RetiredLevel FAST_FOOD[] = {
    {.displayName = _("Block")},
    {.displayName = _("Concrete Blocks")},
    {.displayName = _("Concrete Structure")},
    {.displayName = _("Concrete Box")},
    {.displayName = _("Concrete Building")},
    {.displayName = _("Eatery"), .useAsExtraObject = true},
    {.displayName = _("Big Eatery")},
    {.displayName = _("Little Restaurant"), .size = {0, 1}},
    {.displayName = _("Fast Food Restaurant"), .size = {1, 1}},
};

// The crate's first letter is Cyrillic.
constexpr RetiredLevel DAIRY_PLANT[] = {
    {.displayName = _("Glass")},
    {.displayName = _("Big Bottle")},
    {.displayName = _("Bottle \u0421rate")},
    {.displayName = _("Butter Churn")},
    {.displayName = _("Big Butter Churn")},
    {.displayName = _("Dairy Shop"), .useAsExtraObject = true, .extraObjectOffsetY = 20},
    {.displayName = _("Small Dairy Plant"), .size = {0, 1}},
    {.displayName = _("Dairy Plant"), .size = {1, 1}, .showInfo = true},
};

}

// missingLevels stays 0, so each old level maps to the same level of the new chain.
MergeItemGroup WeavingFactory::itemGroup()
{
    return retiredFactory({.id = ID,
        .displayName = _("Weaving Factory"),
        .replacement = WeavingAnimalFactory::ID,
        .factoryType = FactoryType::WeavingFactory,
        .source = IronSource::ID,
        .mine = MineIron::ID,
        .levels = WEAVING});
}

MergeItemGroup ConfectioneryFactory::itemGroup()
{
    return retiredFactory({.id = ID,
        .displayName = _("Confectionery Factory"),
        .replacement = ConfectioneryAnimalFactory::ID,
        .factoryType = FactoryType::ConfectioneryFactory,
        .source = SandstoneSource::ID,
        .mine = MineSandstone::ID,
        .levels = CONFECTIONERY});
}

MergeItemGroup BakeryFactory::itemGroup()
{
    // The new chain is one level shorter.
    return retiredFactory({.id = ID,
        .displayName = _("Bakery Factory"),
        .replacement = BakeryAnimalFactory::ID,
        .missingLevels = 1,
        .factoryType = FactoryType::BakeryFactory,
        .source = BrickSource::ID,
        .mine = MineBrick::ID,
        .levels = BAKERY});
}

MergeItemGroup FastFoodFactory::itemGroup()
{
    return retiredFactory({.id = ID,
        .displayName = _("Fast Food Restaurant"),
        .replacement = FastFoodAnimalFactory::ID,
        .factoryType = FactoryType::FastFoodFactory,
        .source = ConcreteSource::ID,
        .mine = MineConcrete::ID,
        .levels = FAST_FOOD});
}

// Eight rows make the factory level 7, which asks for four Small Dairy Plants of level 6.
MergeItemGroup DairyPlantFactory::itemGroup()
{
    return retiredFactory({.id = ID,
        .displayName = _("Dairy Plant"),
        .replacement = DairyPlantAnimalFactory::ID,
        .factoryType = FactoryType::DairyPlantFactory,
        .source = GlassSource::ID,
        .mine = MineGlass::ID,
        .levels = DAIRY_PLANT});
}

}
