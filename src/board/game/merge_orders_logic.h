#pragma once

#include "board/game/board_logic.h"
#include "board/model/merge_item_quantity.h"
#include "board/model/merge_item_types.h"
#include "engine/core/guid.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class IElectorsController;
class IMergeTableController;
class IOrdersController;
class OrdersPopUp;
struct NewMergeItem;
struct OrdersRecipe;

// The board's side of the heroes' orders. The state of an order lives in the hero's content; recipes and ingredients
// belong to the orders controller. That controller keeps this logic after the board has closed, and still asks it for
// the heroes as they last stood.
class MergeOrdersLogic : public BoardLogic {
public:
    using Content = Own<MergeCellContent>;

    // All times are in milliseconds.
    static constexpr int64_t HEROES_RECHARGE_TIME = 60'000;
    static constexpr int64_t LOW_COOLDOWN_TIME = 5'000; // A player's first rests are this short,
    static constexpr int LOW_COOLDOWN_TIMES = 5; // and there are this many of them.
    static constexpr auto HERO_RECHARGE_TUTORIAL = "hero-recharge";
    static constexpr int64_t MIN_EXECUTION_4PUSH = 300'000; // A shorter order plans no notification.
    static constexpr int64_t NO_TUTORIAL_TIME = -1;

    explicit MergeOrdersLogic(Ref<MergeGameRunner> gameRunner);
    void onGameStart();

    // Both outlive the board.
    const Ref<IOrdersController> controller;
    const Ref<IMergeTableController> tableController;

    // The orders pop-up announces itself here, for the tutorials.
    Signal<> onOrdersOpen;
    Ref<OrdersPopUp> openedPopUp;
    int64_t tutorialTime = NO_TUTORIAL_TIME; // While a tutorial sets it, every order that starts takes this long.

    // The title and the text of the choice between the ways to refresh a recipe, translated.
    static std::string rvOperationTitle();
    static std::string rvOperationInfo();

    // The finished heroes and factories on the board. Both lists are made anew after every move.
    std::vector<Content> getHeroes();
    std::vector<Content> getFactories();

    // An order is empty until the player starts it, then in progress, then completed until all rewards are paid out.
    // After that the hero recharges.
    static bool orderIsEmpty(const Content& content);
    static bool orderIsRecharging(const Content& content);
    static bool orderInProgress(const Content& content);
    static bool orderCompleted(const Content& content);

    // False, and nothing changes, when an ingredient is missing.
    bool startOrderFulfillment(Content content);
    // Completes the hero's order at once, so that its rewards wait for a tap.
    void prepareOrderItemToIssuanceResources(Content content);
    // Pays a completed order out, and otherwise opens the orders pop-up. False when the cell holds no finished hero.
    bool onOrdersItemClick(Own<MergeCell> cell);
    // Places the rewards from the last to the first. On a full board it stops, and the next tap goes on.
    void produceOrderRewards(Content content, Own<OrdersRecipe> currentRecipe);
    NewMergeItem getNext(
        const Content& content, const MergeItem* preferredGeneratedItem, IElectorsController& electorsController) const;

    // Nothing ticks: a hero's view calls these two whenever it is refreshed. The first begins the rest after the last
    // reward. The second ends an order or a rest whose time has come, and answers whether it did.
    void updateTimeConstraintForOrdersItem(const Content& content);
    bool recalculateOrdersItem(Own<MergeCell> cell);

    // The notification that an order is finished. There is only one at a time, so a payout cancels it and plans it anew
    // for a hero who is still at work.
    static bool tryCreatePush(int64_t executionTime, BackendTime end);
    void checkHeroesForPush();

    int getProductionAmountForAnimalFactory(const Content& content) const;
    // A producer gets a new id after each batch. These two bring the controller's records in line with that.
    void updateAnimalFactory(const Guid& oldId, const Content& content);
    void updateHero(const Guid& oldId, const Content& content);

    // Whether some hero is busy, or lacks a crop for its recipe.
    bool isHeroesRecipeRequireCrops();

    // Only crops are ingredients.
    static bool isValidOrderItem(const MergeItemQuantity& ingredient);
    static bool isNotValidOrderItem(const MergeItemQuantity& ingredient) { return !isValidOrderItem(ingredient); }
    static std::vector<MergeItemQuantity> getValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list);
    static std::vector<MergeItemQuantity> getNonValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list);

private:
    static bool isUnderConstruction(const Content& content);
    void planOrdersPopUp(const Content& hero) const;
    void chargeHero(const Content& content);
    void rechargeOrderContent(const Content& content);
    static void startRechargingHero(const Content& content);
    void resetFactory(const Content& content);

    void updateHeroesAndFactories();
    std::vector<Content> findAllHeroesOrFactoriesOnTable(SpecialItemType specialItemType) const;

    std::optional<std::vector<Content>> heroes; // This is none until the lists have been collected once.
    std::vector<Content> factories;
};

}
