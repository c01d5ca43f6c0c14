#pragma once

#include "board/game/board_fwd.h"
#include "board/model/merge_item_quantity.h"
#include "economy/records/transaction_benefit.h"
#include "popups/orders/ingredients_pop_up.h"
#include "shell/routes/pop_up_route.h"

namespace quarrytide {

class IOrdersController;

// Sells the player the ingredients that a hero's recipe lacks.
class IngredientsPopUpRoute final : public PopUpRoute<IngredientsPopUp, bool> {
public:
    using Ingredients = std::vector<MergeItemQuantity>;

    // True when they are paid for and in the stock.
    static Task<bool> startRoute(Own<MergeCellContent> content, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene);
    static int getIngredientsPrice(const Ingredients& ingredients); // In crystals, and at least 1.

    IngredientsPopUpRoute(Own<MergeCellContent> currentHero, Ref<MergeGameRunner> gameRunner);

private:
    void initButtons() override;
    bool isOffered() const override;
    Ingredients getMissingIngredients() const;
    Task<> buyIngredients();
    TransactionBenefit createBenefitForPurchased() const;
    void addMissingIngredients() const;

    const Own<MergeCellContent> currentHero;
    const Ref<MergeGameRunner> gameRunner;
    const Ref<IOrdersController> controller;
};

}
