#pragma once

#include "board/game/board_logic.h"
#include "board/model/merge_item_quantity.h"
#include "board/model/merge_item_types.h"

namespace quarrytide {

class IMergeTableController;
class IOrdersController;

// The board's side of the heroes' orders. The state of an order lives in the hero's content; recipes and ingredients
// belong to the orders controller. That controller keeps this logic after the board has closed, and still asks it for
// the heroes as they last stood.
class MergeOrdersLogic : public BoardLogic {
public:
    using Content = Own<MergeCellContent>;

    explicit MergeOrdersLogic(Ref<MergeGameRunner> gameRunner);
    void onGameStart();

    // Both outlive the board.
    const Ref<IOrdersController> controller;
    const Ref<IMergeTableController> tableController;

    // The finished heroes and factories on the board. Both lists are made anew after every move.
    std::vector<Content> getHeroes();
    std::vector<Content> getFactories();

    // An order is empty until the player starts it, then in progress, then completed until all rewards are paid out.
    // After that the hero recharges.
    static bool orderIsEmpty(const Content& content);
    static bool orderIsRecharging(const Content& content);
    static bool orderInProgress(const Content& content);
    static bool orderCompleted(const Content& content);

    // Only crops are ingredients.
    static bool isValidOrderItem(const MergeItemQuantity& ingredient);
    static bool isNotValidOrderItem(const MergeItemQuantity& ingredient) { return !isValidOrderItem(ingredient); }
    static std::vector<MergeItemQuantity> getValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list);
    static std::vector<MergeItemQuantity> getNonValidateIngredientsAndOrders(std::vector<MergeItemQuantity> list);

private:
    void updateHeroesAndFactories();
    std::vector<Content> findAllHeroesOrFactoriesOnTable(SpecialItemType specialItemType) const;

    std::optional<std::vector<Content>> heroes; // This is none until the lists have been collected once.
    std::vector<Content> factories;
};

}
