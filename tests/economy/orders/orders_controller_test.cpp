/*
 * Exercises the orders of heroes and animal factories together with the ingredient stock they draw
 * on. Board contents are registered with the orders controller, which gives heroes recipes,
 * compares these with the stock and queues the changes for the backend. Both tables use the same
 * stock, while each has its own controller from the manager. Tests log in before they call
 * orders(), and those that need a board start it with startBoard() and close it by resetting the
 * runner. Other tests log in again, because a record has to survive an answer or a new session.
 */
#include "board/controllers/i_orders_controller.h"

#include "backend/player/api_pending_actions.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/orders/orders_manager.h"
#include "economy/records/currencies.h"
#include "economy/records/orders_recipe.h"
#include "kit/play_test.h"
#include "kit/stored_board.h"
#include "kit/table_controllers.h"
#include "popups/discoveries/discoveries_manager.h"

#include <fmt/format.h>

#include <set>

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using State = MergeCellContentProductionMarkers;

struct Orders : PlayTest {
    // Looked up when the fixture is built, before any login. The tests go on using these pointers
    // after a restart.
    const MergeItem* wheat = ItemListBuilder::getItem("wheat-crops", 4);
    const MergeItem* apple = ItemListBuilder::getItem("apple-crops", 4);
    Own<MergeGameRunner> runner;

    void logInWith(const std::string& mergeData) { logIn(R"({"mergeData": {)" + mergeData + "}}"); }
    void logInAtLevel(int level)
    {
        logInWith(fmt::format(R"("experienceInfos": [{{"tableId": "main", "level": {}}}])", level));
    }
    static Own<IOrdersController> orders(const std::string& tableId = "main")
    {
        return OrdersManager::Instance().getOrCreateOrdersController(tableId, electorsOf(tableId));
    }
    static const MergeRules& rules() { return *tableOf("main")->mergeRules(); }
    // Each call makes a new content, so two results with the same key are still two different
    // objects to the controller.
    static Own<MergeCellContent> content(const char* key)
    {
        return make<MergeCellContent>(ItemListBuilder::getItemBySerializationId(key));
    }
    static Own<MergeCellContent> newHero(State state = State::None)
    {
        const auto hero = content("builder-hero:5");
        // A hero keeps the state of its order in the production limit. It is set before the hero
        // is registered, so the controller meets it in that state.
        hero->remainingProductionLimit = static_cast<int>(state);
        orders()->addOrderObject(hero, rules());
        return hero;
    }
    static void collect(int amount, const MergeItem* item, const std::string& tableId = "main")
    {
        orders(tableId)->addIngredient(amount, item, RefererCategory::CollectConsumables, {});
    }
    void startBoard()
    {
        runner = makeBareRunner();
        // The logic is attached and started first and then handed to the controller, which by that
        // time gets one that knows the board.
        runner->mergeOrdersLogic = make<MergeOrdersLogic>(runner);
        runner->mergeOrdersLogic->onGameStart();
        orders()->setHeroLogic(runner->mergeOrdersLogic);
    }
};

TEST_F(Orders, TheStockSavesItsNewTotals)
{
    logInWith(R"("ingredients": [{"m": "wheat-crops:4", "a": 5}, {"m": "apple-crops:4", "a": 2}])");
    // Amounts of zero or less and a missing item are ignored, and so is a use of 6 when there are
    // 5. None of these may queue an action.
    collect(0, wheat);
    collect(-1, wheat);
    collect(1, nullptr);
    EXPECT_FALSE(orders()->useIngredient(6, wheat));
    EXPECT_FALSE(orders()->useIngredient(0, wheat));
    EXPECT_THAT(takeActions(), IsEmpty());

    collect(3, wheat);
    // The list comes back with apples first, although the login data named wheat first.
    EXPECT_THAT(orders()->getIngredients(),
        ElementsAre(MergeItemQuantity("apple-crops:4", 2), MergeItemQuantity("wheat-crops:4", 8)));
    // Using the last two apples removes the entry instead of keeping it at zero.
    EXPECT_TRUE(orders()->useIngredient(2, apple));
    EXPECT_THAT(orders()->getIngredients(), ElementsAre(MergeItemQuantity("wheat-crops:4", 8)));
    deliverActions();
    auto actions = takeActions();
    // The saves carry the new total, 5 + 3 = 8, and not the amount that was added. Used-up apples
    // are sent as a removal with amount 0.
    std::erase_if(actions, [](const QueuedAction& action) { return !action.type.starts_with("merge."); });
    EXPECT_THAT(actions,
        ElementsAre(R"(merge.ingredients.save {"ingredients": [{"m": "wheat-crops:4", "a": 8}]})", "merge.orders.save",
            R"(merge.ingredients.remove {"ingredients": [{"m": "apple-crops:4", "a": 0}]})", "merge.orders.save"));
}

TEST_F(Orders, BothWorldsShareOneStockEvenWithoutARecord)
{
    logInWith(R"("ingredients": [{"m": "wheat-crops:4", "a": 5}])");
    orders("main");
    // 5 + 1 + 1 = 7, though the additions go through different tables.
    collect(1, wheat, "second");
    deliverActions(); // The answer replaces the stock, and "main" still has no record.
    collect(1, wheat, "main");
    EXPECT_EQ(orders("second")->getIngredientCount(wheat), 7);

    restart();
    logIn();
    EXPECT_EQ(orders()->getIngredientCount(wheat), 7);
}

TEST_F(Orders, AnAnswerBetweenTwoChangesLosesNeither)
{
    logInWith(R"("ingredients": [{"m": "wheat-crops:4", "a": 9}])");
    const auto first = newHero();
    orders()->useIngredient(2, wheat);
    // Held back before the delivery starts, so that the answer can't arrive until the second hero
    // and the second use are in place.
    holdBack(WorkKind::Network);
    const auto delivery = ApiPendingActions::deliverPendingActions(8);
    step(5);
    const auto second = newHero();
    orders()->useIngredient(3, wheat);
    release(WorkKind::Network);
    EXPECT_TRUE(finish(delivery));

    ASSERT_EQ(player().mergeData->ordersInfos.size(), 2u) << "The backend's record stands before the newer one";
    // 9 - 2 - 3 - 1 = 3. An answer that replaced the stock would bring back the three units used
    // while it was on its way.
    orders()->useIngredient(1, wheat);
    logInAgain();
    EXPECT_EQ(orders()->getIngredientCount(wheat), 3);
    EXPECT_TRUE(orders()->getOrderObject(first));
    EXPECT_TRUE(orders()->getOrderObject(second));
    EXPECT_EQ(orders()->heroesQuantity().value(), 0) << "Stored heroes aren't new";
}

TEST_F(Orders, ABeginnersHeroIsRegisteredOnceAndAsksForWheat)
{
    logIn();
    int changes = 0;
    orders()->onHeroChange().subscribe(GlobalSubjectContext::Instance(), [&] { ++changes; });
    // Clears what the login has queued, so that the single save below belongs to the hero.
    takeActions();
    const auto hero = newHero();
    // Neither the repeated hero nor the one of a lower level is registered, so they cause no save,
    // no count and no change event.
    orders()->addOrderObject(hero, rules());
    orders()->addOrderObject(content("builder-hero:1"), rules());
    EXPECT_THAT(takeActions(), ElementsAre("merge.orders.save"));
    EXPECT_EQ(orders()->heroesQuantity().value(), 1);
    EXPECT_EQ(changes, 1);

    orders()->updateHero(hero, rules());
    EXPECT_EQ(orders()->getCurrentRecipe(hero)->buildId(), "wheat-crops:4-x2");
    // A hero that was never registered has no recipe, even if it has the same key as one that was.
    EXPECT_FALSE(orders()->getCurrentRecipe(content("builder-hero:5")));
}

TEST_F(Orders, EachNewRecipeIsAnotherOneWithDifferentCrops)
{
    logInAtLevel(23);
    const auto hero = newHero();
    // refreshHeroRecipe() changes this record in place, so the loop sees each new recipe through
    // the same pointer.
    const auto record = orders()->getOrderObject(hero);
    // The choice varies from roll to roll, so many rolls are needed to meet recipe 33 and to give
    // a repeated recipe a chance to show.
    for (int roll = 0; roll < 200; ++roll) {
        const int before = record->recipeId;
        orders()->refreshHeroRecipe(*record, rules());
        ASSERT_NE(record->recipeId, before);
        ASSERT_NE(record->recipeId, 0);
        // Recipe 33 asks for three crops, which makes it the one where the same crop could be
        // chosen twice.
        if (record->recipeId != 33) continue;
        std::set<std::string> crops;
        std::vector<int> amounts;
        for (const MergeItemQuantity& ingredient : record->recipeIngredients) {
            EXPECT_EQ(ingredient.item()->mergeConsumableType, MergeConsumableType::Crops);
            crops.insert(ingredient.mergeItemSerializationId);
            amounts.push_back(ingredient.amount);
        }
        EXPECT_EQ(crops.size(), 3u);
        EXPECT_THAT(amounts, ElementsAre(4, 4, 7));
    }
}

TEST_F(Orders, ACropThatIsChosenTwiceIsAskedForOnce)
{
    // The same recipe asks for 4, 4 and 7. With one crop to choose from these become a single
    // entry of 15. The loop runs until recipe 33 comes up, so the level has to be one that offers
    // it.
    logInAtLevel(35); // From here on the electors have only wheat to offer.
    const auto record = orders()->getOrderObject(newHero());
    while (record->recipeId != 33) orders()->refreshHeroRecipe(*record, rules());
    EXPECT_THAT(record->recipeIngredients, ElementsAre(MergeItemQuantity("wheat-crops:4", 15)));
}

TEST_F(Orders, StatusesTellWhatThePlayerCanDo)
{
    logIn();
    // All four heroes have the same key and differ just in the state they are registered with.
    const auto waiting = newHero(), resting = newHero(State::OrderRecharging), busy = newHero(State::OrderInProgress),
               done = newHero(State::OrderCompleted);
    const auto recipe = orders()->getCurrentRecipe(waiting);
    EXPECT_EQ(orders()->getHeroStatus(waiting), OrderStatus::Clear);
    // The recipe asks for two wheat and the stock is empty, so the whole amount is missing.
    EXPECT_EQ(orders()->findMissingIngredient(*recipe), MergeItemQuantity("wheat-crops:4", 2));
    EXPECT_EQ(orders()->getProductStatus(waiting, recipe), OrderStatus::InBlur);
    // While wheat is unknown to the player its shortage isn't counted. Once it has been
    // discovered, the same empty stock is no longer enough.
    EXPECT_TRUE(orders()->hasEnoughSpecialTypeIngredientsForRecipe(waiting, MergeConsumableType::Crops));
    DiscoveriesManager::Instance().addKnownItem("wheat-crops:4");
    EXPECT_FALSE(orders()->hasEnoughSpecialTypeIngredientsForRecipe(waiting, MergeConsumableType::Crops));

    collect(2, wheat);
    // With the two wheat in stock the waiting hero changes from Clear to UnSufficiently, whereas
    // Sufficiently belongs to a completed order. Keep the two apart when reading the checks below.
    EXPECT_EQ(orders()->getHeroStatus(waiting), OrderStatus::UnSufficiently);
    EXPECT_EQ(orders()->getHeroStatus(resting), OrderStatus::Reloading);
    EXPECT_EQ(orders()->getHeroStatus(busy), OrderStatus::InProgress);
    EXPECT_EQ(orders()->getHeroStatus(done), OrderStatus::Sufficiently);
    // The first hero in the list with something for the player to do decides. Resting and busy
    // ones are passed over, and if there are no others the result is Clear.
    EXPECT_EQ(orders()->getOrdersStatus({resting, done, waiting}), OrderStatus::Sufficiently);
    EXPECT_EQ(orders()->getOrdersStatus({waiting, done}), OrderStatus::UnSufficiently);
    EXPECT_EQ(orders()->getOrdersStatus({resting, busy}), OrderStatus::Clear);
    EXPECT_EQ(orders()->getProductStatus(waiting, recipe), OrderStatus::Clear);
    EXPECT_EQ(orders()->getProductStatus(busy, recipe), OrderStatus::InProgress);
    EXPECT_EQ(orders()->getProductStatus(done, recipe), OrderStatus::Sufficiently);
}

TEST_F(Orders, TheOverallStatusFollowsTheStockAlsoAfterTheBoardHasClosed)
{
    logInWith(R"("mergeTables": )"
        + storedBoard({{{12, -2}, "builder-hero:5", R"({"tag": 7})"}, {{16, -6}, "chicken-animal-factory:6"}}));
    startBoard();
    EXPECT_EQ(orders()->heroesQuantity().value(), 1);
    // The factory lies on the board from the start, but the controller has no record for it until
    // it is built.
    EXPECT_FALSE(orders()->getAnimalFactoryObject(Guid::parse(contentIdAt({16, -6})))) << "It isn't built yet";

    collect(2, wheat);
    EXPECT_EQ(orders()->ordersStatus().value(), OrderStatus::UnSufficiently);
    // From here on the controller has to work out the status without a board. One wheat is left of
    // the two that the recipe needs, so it falls back to Clear.
    runner.reset();
    orders()->useIngredient(1, wheat);
    EXPECT_EQ(orders()->ordersStatus().value(), OrderStatus::Clear);
}

TEST_F(Orders, ItemsThatAreNoIngredientsLeaveRecipesAndStockForGood)
{
    logInWith(R"("ingredients": [{"m": "gone:1", "a": 3}, {"m": "wheat-crops:4", "a": 1}, {"m": "tape-item:0", "a": 2}],
        "ordersInfos": [{"tableId": "main", "heroes": [{"orderType": 2, "recipeIngredients": [{"m": "gone:1", "a": 1}]}]}])");
    // Neither "gone:1" nor the tape may stay in the stock, and the hero's recipe with "gone:1" is
    // replaced by one that asks for two wheat.
    startBoard();
    runner.reset();
    collect(1, wheat);
    deliverActions();
    const auto stored = backend.player().getObject("mergeData");
    EXPECT_EQ(stored.getArray("ingredients").ToString(), R"([{"m":"wheat-crops:4","a":2}])");
    EXPECT_THAT(stored.getArray("ordersInfos").ToString(), testing::HasSubstr(R"([{"m":"wheat-crops:4","a":2}])"));
    // The clean-up must come to rest: once it is delivered, nothing is left to send.
    EXPECT_THAT(waitingActions(), IsEmpty());
}

TEST_F(Orders, AnAnimalFactoryLevelsUpWithoutACap)
{
    logIn();
    const auto factory = content("chicken-animal-factory:6"); // A level takes 5 items of 270 experience.
    const auto charge = content("chicken-animal-factory:5");
    // Has no effect on an unregistered factory, so this charge is missing from the sums below.
    orders()->updateFactoryLevel(factory, charge);
    EXPECT_EQ(orders()->getFactoryProgress(factory), 0) << "It isn't registered yet";

    orders()->addOrderObject(factory, rules());
    // 33 charges at 5 a level make 6 levels and 3 charges over, and 3 / 5 is the progress of 0.6.
    for (int i = 0; i < 33; ++i) orders()->updateFactoryLevel(factory, charge);
    EXPECT_FLOAT_EQ(orders()->getFactoryProgress(factory), 0.6f);
    EXPECT_EQ(orders()->getAnimalFactoryProductionBonus(factory), 13);

    for (const char* key : {"chicken-animal-factory:0", "chicken-animal-factory:1", "chicken-animal-factory:2"})
        orders()->updateFactoryLevel(factory, content(key));
    // The record is found by the content's id. When that changes, the old id is needed once more
    // to move the record to the new one, or the factory's levels would be out of reach.
    const Guid oldId = factory->id;
    factory->updateId();
    orders()->updateAnimalFactory(oldId, factory->id);
    logInAgain();
    EXPECT_EQ(orders()->getAnimalFactoryObject(factory->id)->factoryLevel, 6);
    // The smaller items add 1, 3 and 10 to 8910. That makes 8924, still short of the 9450 for
    // level 7.
    EXPECT_EQ(orders()->getAnimalFactoryObject(factory->id)->factoryExperience, 33 * 270 + 1 + 3 + 10);
}

}
}
