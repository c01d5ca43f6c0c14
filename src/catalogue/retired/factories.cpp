#include "catalogue/kit/tables.h"

#include <span>

namespace quarrytide {

namespace {

// The first factories. Old boards that hold their levels get those of the animal factories that took their place; the
// levels as they were stay here, since migrations look at them.
struct RetiredFactory {
    const char* id;
    const char* displayName;
    const char* replacement;
    int replacementShift = 0; // added to the level
    FactoryType factoryType;
    const char* source;
    const char* mine;
    std::span<const char* const> names;
};

constexpr int64_t RETIRED_CONSTRUCTION[] = {0, 0, 40000, 60000, 300000, 900000, 1800000, 3600000, 7200000, 14400000};

MergeItem retiredLevel(const RetiredFactory& factory, int level)
{
    const auto index = static_cast<size_t>(level);
    MergeItem item{.displayName = factory.names[index],
        .constructionDuration = RETIRED_CONSTRUCTION[index],
        .creationExperience = level,
        .replaceWithGroupId = factory.replacement,
        .replaceWithLevel = level + factory.replacementShift};
    if (level < 2) {
        item.rarity = level == 0 ? 1 : 0;
        item.removingExperience = level + 1;
        item.allowSelling = true;
    } else {
        item.specialItemType = SpecialItemType::Buildings;
    }
    return item;
}

MergeItemGroup retiredFactory(const RetiredFactory& factory)
{
    MergeItemGroup group{.id = factory.id, .displayName = factory.displayName, .showGroupAtGameTest = false};
    const int top = static_cast<int>(factory.names.size()) - 1;
    for (int level = 0; level <= top; ++level) group.add(retiredLevel(factory, level));

    MergeItem& lastBuilding = *group.records[static_cast<size_t>(top) - 1];
    lastBuilding.size = {0, 1};
    lastBuilding.mergeAbility = MergeAbility::NonMergeable;

    MergeItem& producing = *group.records.back();
    producing.size = {1, 1};
    producing.mergeAbility = MergeAbility::NonMergeable;
    producing.specialItemType = SpecialItemType::Factory;
    producing.factoryType = factory.factoryType;
    producing.connectedSourceGroupId = factory.source;
    producing.connectedMineGroupId = factory.mine;
    producing.requiredItems.emplace().necessaryItems = {{std::string(factory.id) + ':' + std::to_string(top - 1), 4}};
    return group;
}

constexpr const char* WEAVING_NAMES[] = {
    _("Iron Ingots"),
    _("Mini Sewing Machine"),
    _("Sewing Machine"),
    _("Handloom"),
    _("Loom"),
    _("Large Loom"),
    _("Weaving Mill"),
    _("Big weaving plant"),
    _("Weaving Factory"),
};

constexpr const char* CONFECTIONERY_NAMES[] = {
    _("Sandstone"),
    _("Sandstone blocks"),
    _("Sandstone masonry"),
    _("Tunnel Furnace"),
    _("Big Tunnel Furnace"),
    _("Confectionery Tunnel"),
    _("Confectionery conveyor"),
    _("Confectionery Mill"),
    _("Confectionery Plant"),
    _("Confectionery Factory"),
};

constexpr const char* BAKERY_NAMES[] = {
    _("Brick"),
    _("Bricks"),
    _("Little Brick Construction"),
    _("Brick Construction"),
    _("Furnace"),
    _("Bread Shop"),
    _("Bakery Small"),
    _("Bakery"),
};

constexpr const char* FAST_FOOD_NAMES[] = {
    _("Block"),
    _("Concrete Blocks"),
    _("Concrete Structure"),
    _("Concrete Box"),
    _("Concrete Building"),
    _("Eatery"),
    _("Big Eatery"),
    _("Little Restaurant"),
    _("Fast Food Restaurant"),
};

// The crate's first letter is Cyrillic.
constexpr const char* DAIRY_PLANT_NAMES[] = {
    _("Glass"),
    _("Big Bottle"),
    _("Bottle \u0421rate"),
    _("Butter Churn"),
    _("Big Butter Churn"),
    _("Dairy Shop"),
    _("Small Dairy Plant"),
    _("Dairy Plant"),
};

}

MergeItemGroup WeavingFactory::itemGroup()
{
    MergeItemGroup group = retiredFactory({.id = ID,
        .displayName = _("Weaving Factory"),
        .replacement = WeavingAnimalFactory::ID,
        .factoryType = FactoryType::WeavingFactory,
        .source = IronSource::ID,
        .mine = MineIron::ID,
        .names = WEAVING_NAMES});
    group.records[3]->useAsExtraObject = true;
    group.records[6]->useAsExtraObject = true;
    group.records[7]->size = {1, 0};
    group.records[8]->showInfo = true;
    return group;
}

MergeItemGroup ConfectioneryFactory::itemGroup()
{
    MergeItemGroup group = retiredFactory({.id = ID,
        .displayName = _("Confectionery Factory"),
        .replacement = ConfectioneryAnimalFactory::ID,
        .factoryType = FactoryType::ConfectioneryFactory,
        .source = SandstoneSource::ID,
        .mine = MineSandstone::ID,
        .names = CONFECTIONERY_NAMES});
    group.records[3]->allowSelling = true;
    group.records[6]->useAsExtraObject = true;
    group.records[7]->size = {0, 1};
    return group;
}

MergeItemGroup BakeryFactory::itemGroup()
{
    // The new chain is one level shorter.
    MergeItemGroup group = retiredFactory({.id = ID,
        .displayName = _("Bakery Factory"),
        .replacement = BakeryAnimalFactory::ID,
        .replacementShift = -1,
        .factoryType = FactoryType::BakeryFactory,
        .source = BrickSource::ID,
        .mine = MineBrick::ID,
        .names = BAKERY_NAMES});
    group.records[0]->replaceWithGroupId = BanknotesItem::ID;
    group.records[0]->replaceWithLevel = 0;
    group.records[5]->useAsExtraObject = true;
    return group;
}

MergeItemGroup FastFoodFactory::itemGroup()
{
    MergeItemGroup group = retiredFactory({.id = ID,
        .displayName = _("Fast Food Restaurant"),
        .replacement = FastFoodAnimalFactory::ID,
        .factoryType = FactoryType::FastFoodFactory,
        .source = ConcreteSource::ID,
        .mine = MineConcrete::ID,
        .names = FAST_FOOD_NAMES});
    group.records[5]->useAsExtraObject = true;
    return group;
}

MergeItemGroup DairyPlantFactory::itemGroup()
{
    MergeItemGroup group = retiredFactory({.id = ID,
        .displayName = _("Dairy Plant"),
        .replacement = DairyPlantAnimalFactory::ID,
        .factoryType = FactoryType::DairyPlantFactory,
        .source = GlassSource::ID,
        .mine = MineGlass::ID,
        .names = DAIRY_PLANT_NAMES});
    group.records[5]->useAsExtraObject = true;
    group.records[5]->extraObjectOffsetY = 20;
    group.records[7]->showInfo = true;
    return group;
}

}
