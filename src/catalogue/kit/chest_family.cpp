/*
 * Turns a table of three chest levels into a merge group. buildChest makes an item for each row,
 * and chestSets gives it the sets of pieces to draw from: material, ingredients and heroes in each
 * chest, products and currencies only where their maximum is above 0. With the rows below, the
 * small chest has three sets and the others have five.
 */
#include "catalogue/kit/chest_family.h"

namespace quarrytide {

namespace {

// rarity, reward; material with weights; ingredients, blanks; products, heroes, currencies with weights
constexpr ChestLevel CHEST_LEVELS[] = {
    {7, 0, {3, 4}, {65, 35, 0}, {0, 1}, 60, {}, {0, 1}, {}, {0, 0}, 0, 0, 0},
    {26, 3, {4, 5}, {18, 41, 41}, {1, 2}, 0, {0, 1}, {1, 2}, {1, 1}, {50, 30}, 10, 5, 5},
    {45, 9, {7, 9}, {10, 30, 60}, {1, 2}, 0, {1, 2}, {1, 2}, {2, 3}, {30, 40}, 10, 10, 10},
};

MergeProducedItems setOf(TranslationKey alias, ItemRange range, std::vector<ProducedGroup> groups)
{
    return dropSet(alias, range.min, range.max, std::move(groups));
}

std::vector<MergeProducedItems> chestSets(const ChestGroup& chest, const ChestLevel& row)
{
    const int(&material)[3] = row.materialWeights;
    const int blank = row.blankIngredientPercent;
    // Level -1 stands for a draw that yields nothing. The small chest's 60 percent gives weight 40
    // to level 0 and 60 to nothing.
    const auto ingredients = blank ? ProducedGroup{CropsIngredientElector::ID, {{0, 100 - blank}, {-1, blank}}}
                                   : levels(CropsIngredientElector::ID, {1});
    std::vector<MergeProducedItems> sets;
    sets.push_back(setOf(
        chest.materialAlias, row.material, {levels(chest.animalFactory, {material[0], material[1], material[2]})}));
    sets.push_back(setOf(_("Ingredient Pieces"), row.ingredients, {ingredients}));
    // Level 4 is where buildCrop puts the product.
    if (row.products.max)
        sets.push_back(setOf(_("Product Pieces"), row.products, {{CropsProductElector::ID, {{4, 1}}}}));
    sets.push_back(setOf(_("Hero Pieces"), row.heroes, {levels(HeroElector::ID, {1})}));
    // The weights of a row's currencies come to 100. In the medium chest they are 50 and 30 for
    // the two levels of banknotes, 10 for gold, and 5 each for bonus workers and tape.
    if (row.currencies.max)
        sets.push_back(setOf(_("Currency Pieces"), row.currencies,
            {levels(BanknotesItem::ID, {row.banknotes[0], row.banknotes[1]}), levels(GoldItem::ID, {row.gold}),
                levels(BonusWorker::ID, {row.bonusWorker}), levels(TapeItem::ID, {row.tape})}));
    return sets;
}

}

// The extent of 3 is checked when compiling, and constinit lets initializers in other files read
// the table whatever their order.
constinit const std::span<const ChestLevel, 3> MATERIAL_CHEST = CHEST_LEVELS;

MergeItemGroup buildChest(const ChestGroup& source)
{
    MergeItemGroup group{.id = source.id,
        .displayName = source.displayName,
        .itemDiscoveriesTab = source.tab,
        .discoveriesGroupsOrder = source.order,
        .itemGroupTableId = source.tableId,
        .showGroupAtGameTest = source.showGroupAtGameTest};
    for (size_t level = 0; level < source.levels.size(); ++level) {
        const ChestLevel& row = source.levels[level];
        MergeItem& item = group.add(chest({.displayName = source.names[level],
                                              .rarity = row.rarity,
                                              .mainChestForItemGroup = source.animalFactory,
                                              .creationExperience = row.creationReward,
                                              .creationBanknotes = row.creationReward},
            chestSets(source, row)));
        if (level == 2) item.specialShineItemType = source.bigShine;
    }
    return group;
}

}
