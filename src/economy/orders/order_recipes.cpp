/*
 * Turns a compact list of rows into order recipes and hands them out by index or by the player's
 * level. The constructor builds all the recipes once, with banknotes as shared rewards and a
 * buildings group that differs between the derived classes. Heroes keep an index, so
 * getHeroRecipeByIndex() is the way back to their recipe, while getAvailableHeroRecipeIndexes()
 * offers the candidates for a new one. A default recipe outside the list covers the case where no
 * row fits.
 */
#include "economy/orders/order_recipes.h"

#include "board/electors/required_level_bounds.h"
#include "board/model/items_list.h"
#include "economy/experience/experience_manager.h"
#include "economy/records/orders_recipe.h"

namespace quarrytide {

namespace {
// Every ingredient is asked for at this level of its group. The rows vary only the group and the
// amount.
constexpr int RIPE_CROP_LEVEL = 4;
constexpr auto ANY_CROP = "crops-product-elector";

// A reward is a level of the banknotes (B) or of the world's buildings (R).
struct RecipeReward {
    bool isBuilding;
    int level;
};
constexpr RecipeReward B0{false, 0}, B1{false, 1}, R0{true, 0}, R1{true, 1};

struct RecipeRow {
    int minLevel;
    int64_t executionTime;
    std::vector<int> amounts; // Each amount asks for another crop.
    std::vector<RecipeReward> rewards;
    // Only row 0 names a group of its own.
    const char* cropGroupId = ANY_CROP;
    // Rows that don't set this stay available from minLevel up to the common limit. Only row 0
    // ends earlier, at 3, where the rows from 4 on take over.
    int maxLevel = OrderRecipes::MAX_LEVEL;
};

// Heroes store their recipe by its place in this list, so new rows go to the end.
std::vector<RecipeRow> recipeRows()
{
    // Times are in milliseconds, so seconds(44) gives 44000.
    const auto seconds = [](int64_t count) { return count * 1000; };
    const auto minutes = MergeItem::minutes;
    // Row 9 reads: from level 8, 25 minutes, three ingredients in amounts of 6, 2 and 2, and as
    // rewards a banknote of level 0 and buildings of levels 0 and 1. Rows 1 and 2 are alike, as
    // are 28 and 29, but removing one would shift the later indexes that heroes have stored.
    return {
        {0, 0, {2}, {R0}, "wheat-crops", 3}, // 0
        {4, seconds(44), {2}, {B0, B0, R0}}, // 1
        {4, seconds(44), {2}, {B0, B0, R0}}, // 2
        {5, seconds(90), {2, 3}, {B0, B0, R0}}, // 3
        {6, minutes(15), {3, 4}, {B0, R0, R0}}, // 4
        {6, minutes(5), {2, 2}, {B0, R0}}, // 5
        {7, minutes(5), {4}, {B0, R0}}, // 6
        {7, minutes(15), {2, 5}, {B0, R1}}, // 7
        {8, minutes(10), {4, 2}, {B0, B0, R0, R0}}, // 8
        {8, minutes(25), {6, 2, 2}, {B0, R0, R1}}, // 9
        {9, minutes(5), {4}, {B0, R0}}, // 10
        {9, minutes(30), {3, 4, 5}, {B0, B1, R1, R1}}, // 11
        {10, minutes(18), {2, 6}, {B0, B0, R1}}, // 12
        {11, minutes(20), {3, 6}, {B1, R1}}, // 13
        {12, minutes(20), {4, 5}, {B1, R1}}, // 14
        {12, minutes(15), {3, 4}, {B0, R1}}, // 15
        {13, minutes(5), {4}, {B0, R0}}, // 16
        {13, minutes(18), {2, 6}, {B0, B0, R0}}, // 17
        {14, minutes(20), {2, 2, 5}, {B1, R1}}, // 18
        {14, minutes(28), {3, 3, 4}, {B0, B1, R1, R1}}, // 19
        {15, minutes(5), {4}, {B0, R0}}, // 20
        {15, minutes(25), {4, 6}, {B1, R0, R1}}, // 21
        {16, minutes(18), {3, 5}, {B0, B0, R1}}, // 22
        {16, minutes(20), {2, 2, 5}, {B1, R1}}, // 23
        {17, minutes(21), {2, 3, 5}, {B0, B1, R1}}, // 24
        {18, minutes(15), {3, 3, 3}, {B1, R1}}, // 25
        {19, minutes(5), {4}, {B0, R0}}, // 26
        {20, minutes(15), {3, 4}, {B0, R1}}, // 27
        {20, minutes(28), {4, 10}, {B0, B1, R1, R1}}, // 28
        {20, minutes(28), {4, 10}, {B0, B1, R1, R1}}, // 29
        {21, minutes(10), {3, 3}, {B0, B0, R0, R0}}, // 30
        {22, minutes(15), {4, 4}, {B0, R1}}, // 31
        {23, minutes(5), {4}, {B0, B0, R0}}, // 32
        {23, minutes(28), {4, 4, 7}, {B0, B1, R1, R1}}, // 33
    };
}

// An item that the catalogue doesn't have gives a blank one, which is left out when a hero's ingredients are rolled.
MergeItemQuantity getItem(const std::string& group, int level, int amount)
{
    const MergeItem* item = ItemListBuilder::getItem(group, level);
    return {item ? item->serializeId() : MergeItem().serializeId(), amount};
}

Own<OrdersRecipe> makeRecipe(const RecipeRow& row, const std::string& buildingsGroupId)
{
    const auto recipe = make<OrdersRecipe>();
    recipe->requiredLevelBounds = make<RequiredLevelBounds>(row.minLevel, row.maxLevel);
    recipe->executionTime = row.executionTime;
    // Each amount becomes an ingredient of its own with the same group and level, so {2, 3} gives
    // two entries and not one of five.
    for (const int amount : row.amounts)
        recipe->ingredients.push_back(getItem(row.cropGroupId, RIPE_CROP_LEVEL, amount));
    // The rows say only banknote or building. The buildings group is filled in here, which lets
    // both worlds share one list.
    for (const RecipeReward& reward : row.rewards)
        recipe->rewards->fixedItems.push_back({reward.isBuilding ? buildingsGroupId : "banknotes-item", reward.level});
    recipe->rewards->generateProbabilityPairs(ItemsList::Instance());
    return recipe;
}
}

OrderRecipes::OrderRecipes(std::string buildingsGroupId)
    : buildingsGroupId(std::move(buildingsGroupId))
{
    // The parameter hides the member of the same name and has already been moved from, so the
    // member has to be reached through this.
    for (const RecipeRow& row : recipeRows()) heroRecipes.push_back(makeRecipe(row, this->buildingsGroupId));
}

Own<OrdersRecipe> OrderRecipes::defaultHeroRecipe() const
{
    // Made anew on each call and never put into heroRecipes, so no valid index leads to it. It
    // asks for one crop in an amount of 2 and takes five minutes.
    return makeRecipe({0, MergeItem::minutes(5), {2}, {R0}}, buildingsGroupId);
}

Own<OrdersRecipe> OrderRecipes::getHeroRecipeByIndex(HeroType type, int index) const
{
    // A valid index is answered without a look at the level, so a hero keeps its recipe after the
    // player has outgrown its bounds.
    if (index >= 0 && index < std::ssize(heroRecipes)) return heroRecipes[static_cast<size_t>(index)];
    const std::vector<int> available = getAvailableHeroRecipeIndexes(type);
    // The first candidate has the lowest index. At level 2, within row 0's bounds and below the
    // others, that is recipe 0.
    return available.empty() ? defaultHeroRecipe() : heroRecipes[static_cast<size_t>(available.front())];
}

std::vector<int> OrderRecipes::getAvailableHeroRecipeIndexes(HeroType) const
{
    // The level is read on each call, so the answer changes as the player advances. The hero's
    // type has no influence.
    const int level = ExperienceManager::Instance().mainExperienceLevel();
    std::vector<int> indexes;
    for (size_t i = 0; i < heroRecipes.size(); ++i)
        if (heroRecipes[i]->requiredLevelBounds->insideBounds(level)) indexes.push_back(static_cast<int>(i));
    return indexes;
}

std::vector<Own<OrdersRecipe>> OrderRecipes::getAllRecipes() const
{
    std::vector<Own<OrdersRecipe>> all = heroRecipes;
    // With 34 rows the default recipe lands at position 34 of the copy, one past the last index
    // that heroRecipes has.
    all.push_back(defaultHeroRecipe());
    return all;
}

// Differs from the second world's recipes only in the buildings given as rewards.
MainOrdersRecipes::MainOrdersRecipes()
    : OrderRecipes("population-buildings")
{
}

// The group's id begins with a Cyrillic letter, and saves hold it that way.
SecondOrdersRecipes::SecondOrdersRecipes()
    : OrderRecipes("\u0441ocktail")
{
}

}
