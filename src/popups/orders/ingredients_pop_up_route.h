#pragma once

#include "board/game/board_fwd.h"
#include "board/model/merge_item_quantity.h"
#include "engine/core/task.h"

namespace quarrytide {

class GameScene;
class IngredientsPopUp;
class IOrdersController;
struct TransactionBenefit;

// Sells the player the ingredients that a hero's recipe lacks.
class IngredientsPopUpRoute : public Object {
public:
    using Ingredients = std::vector<MergeItemQuantity>;

    // Answers once, on every way out. True: they are paid for and in the stock, and the pop-up has begun to hide.
    static Task<bool> startRoute(Own<MergeCellContent> content, Ref<MergeGameRunner> gameRunner, Ref<GameScene> scene);
    static int getIngredientsPrice(const Ingredients& ingredients); // In crystals, and at least 1.

    IngredientsPopUpRoute(Own<MergeCellContent> currentHero, Ref<MergeGameRunner> gameRunner);

private:
    Task<> openPopUp(Ref<GameScene> scene);
    Ingredients getMissingIngredients() const;
    Task<> buyIngredients();
    TransactionBenefit createBenefitForPurchased() const;
    void addMissingIngredients() const;
    bool canAct() const;
    void onClose() { hasBought.set(false); }

    const Own<MergeCellContent> currentHero;
    const Ref<MergeGameRunner> gameRunner;
    const Ref<IOrdersController> controller;
    Ref<IngredientsPopUp> popUp;
    Completion<bool> hasBought; // Only the first answer counts.
    bool isBuying = false;
};

}
