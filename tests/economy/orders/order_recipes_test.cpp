/*
 * Checks which order recipes a level makes available, what a lookup returns for an index that
 * isn't available, and what recipes ask and pay. The level comes from the login data, so
 * reachLevel() restarts and logs in afresh for each one.
 */
#include "economy/orders/order_recipes.h"

#include "board/model/merge_item.h"
#include "economy/records/orders_recipe.h"
#include "economy/records/transaction_benefit.h"
#include "kit/play_test.h"

#include <numeric>

namespace quarrytide {
namespace {

using testing::ElementsAre;

struct Recipes : PlayTest {
    void reachLevel(int level)
    {
        restart();
        logIn(R"({"mergeData": {"experienceInfos": [{"tableId": "main", "level": )" + std::to_string(level) + "}]}}");
    }
};

TEST_F(Recipes, OpenUpWithThePlayersLevel)
{
    // Holds 1 to 33. Index 0 is offered at level 3 and is gone from level 4 on, and at level 41
    // nothing is left.
    std::vector<int> allButTheFirst(33);
    std::iota(allButTheFirst.begin(), allButTheFirst.end(), 1);
    const std::vector<std::pair<int, std::vector<int>>> cases{
        {3, {0}}, {4, {1, 2}}, {6, {1, 2, 3, 4, 5}}, {23, allButTheFirst}, {40, allButTheFirst}, {41, {}}};
    for (const auto& [level, indexes] : cases) {
        reachLevel(level);
        EXPECT_EQ(SecondOrdersRecipes().getAvailableHeroRecipeIndexes(HeroType::Surfer), indexes) << "Level " << level;
    }
}

TEST_F(Recipes, ALostIndexFallsBackToTheFirstAvailableOrTheDefault)
{
    reachLevel(10);
    const MainOrdersRecipes recipes;
    const auto recipe = [&](int index) { return recipes.getHeroRecipeByIndex(HeroType::Mayor, index); };
    // Neither 34 nor -1 is available at level 10, so both give index 1, the first that is.
    EXPECT_EQ(recipe(34), recipe(1));
    EXPECT_EQ(recipe(-1), recipe(1));
    EXPECT_TRUE(recipe(1)->equals(recipe(1)));
    EXPECT_FALSE(recipe(1)->equals(recipe(2))) << "Equal contents don't make the same recipe";

    // The same recipes object is asked again, so the level is read at each lookup and not when the
    // object is made.
    reachLevel(41);
    EXPECT_EQ(recipe(34)->executionTime, 300'000);
    EXPECT_EQ(recipe(34)->buildId(), "crops-product-elector:4-x2");
}

TEST_F(Recipes, PayBanknotesAndTheBuildingsOfTheirWorld)
{
    const auto recipes = SecondOrdersRecipes().getAllRecipes();
    ASSERT_EQ(recipes.size(), 35u);
    EXPECT_EQ(recipes[0]->buildId(), "wheat-crops:4-x2");
    // The parts of a recipe are joined without a separator: one of 4 and one of 2.
    EXPECT_EQ(recipes[8]->buildId(), "crops-product-elector:4-x4crops-product-elector:4-x2");
    EXPECT_EQ(recipes[8]->executionTime, 600'000);
    // The cocktail's id starts with a Cyrillic letter, so it has to keep its escape.
    EXPECT_THAT(recipes[8]->getReward().mergeItems,
        ElementsAre(MergeItemBenefit("banknotes-item:0", 2, "main"), MergeItemBenefit("\u0441ocktail:0", 2, "main")));

    const auto mainRecipe = MainOrdersRecipes().getAllRecipes()[9];
    EXPECT_EQ(mainRecipe->rewards->getNext(2, nullptr).item->serializeId(), "population-buildings:1");
}

}
}
