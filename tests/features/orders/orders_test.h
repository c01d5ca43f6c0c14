/*
 * Gives order tests short ways to the orders controller, the stock and the pop-up of the running
 * game. The readers ask the runner on each call, so they need a board from playWith. startOrder
 * joins the other steps: it sets a recipe, stocks its crops, opens the pop-up and leaves the order
 * running.
 */
#pragma once

#include "board/controllers/i_orders_controller.h"
#include "board/game/merge_orders_logic.h"
#include "board/model/items_list.h"
#include "economy/records/player_orders.h"
#include "features/work/work_test.h"
#include "popups/orders/orders_pop_up.h"
#include "shell/widgets/state_layout.h"

namespace quarrytide {

// Plays with heroes and factories.
class OrdersTest : public WorkTest {
public:
    // Rows of the list of recipes. The first pays two banknotes and a house, the second a banknote and two houses.
    static constexpr int of44Seconds = 1, of15Minutes = 4;
    static constexpr auto wheat = "wheat-crops:4", apple = "apple-crops:4";

    OrdersTest()
    {
        // Marks the factory as already built, so that a tap starts its production and not a
        // construction.
        const auto built = [](MergeCellContent& content) { content.tag = MergeCellContentTag::ConstructionDone; };
        legend['M'] = {"mayor-hero:1"};
        legend['$'] = {"banknotes-item:0"};
        legend['P'] = {"population-buildings:0"};
        legend['F'] = {"chicken-animal-factory:6", built};
    }

    static ItemRef item(std::string_view key) { return ItemListBuilder::getItemBySerializationId(key); }
    static ItemRef heroOf(const std::string& groupId)
    {
        return ItemListBuilder::getItem(groupId, ItemListBuilder::getGroup(groupId)->getMaxLevel());
    }
    static IOrdersController& orders() { return *runner().getController<IOrdersController>(); }
    static int stockOf(std::string_view key) { return orders().getIngredientCount(item(key)); }
    static std::string statusAt(Cell cell) { return enumName(orders().getHeroStatus(contentAt(cell))); }
    static Ref<OrdersPopUp> popUp() { return only<OrdersPopUp>(); }
    // Needs an open pop-up. Check popUp() first where it may have closed.
    static std::string buttons() { return popUp()->buttonLayout->activeState(); }

    static void stockUp(std::string_view key, int amount)
    {
        orders().addIngredient(amount, item(key), RefererCategory::CollectConsumables, make<InGameEventInfo>());
    }

    // Overwrites the recipe in the hero's own record, so the length and the reward follow recipeId
    // while the crops are free to choose.
    static void giveRecipe(Cell hero, int recipeId, std::vector<MergeItemQuantity> ingredients)
    {
        const auto record = orders().getOrderObject(contentAt(hero));
        record->recipeId = recipeId;
        record->recipeIngredients = std::move(ingredients);
        stockUp(wheat, 1); // Each change of the stock saves the recipes and shows them.
        // Takes the extra crop back, so the stock ends as it was.
        orders().useIngredient(1, item(wheat));
    }

    void openOrders(Cell hero)
    {
        tapCell(hero);
        wait(1.5);
        // A failed assertion leaves only this helper. The calling test goes on with its next line.
        ASSERT_TRUE(popUp());
    }

    void push(const std::string& button)
    {
        tap(button);
        wait(1.5);
    }

    // The pop-up stays open.
    void startOrder(Cell hero, int recipeId)
    {
        giveRecipe(hero, recipeId, {{wheat, 2}});
        // Exactly what the recipe asks for, so starting the order uses up what is added here.
        stockUp(wheat, 2);
        openOrders(hero);
        push("Execute");
    }
};

}
