/*
 * Fills the pop-up with one enlarged row for each missing ingredient and puts the price on the
 * button. Clicks are passed on through onClick, and nothing is bought here.
 */
#include "popups/orders/ingredients_pop_up.h"

#include "engine/ui/grid.h"
#include "popups/pieces/ingredient_item.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

Task<bool> IngredientsPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<IngredientsPopUp> callback)
{
    return show<IngredientsPopUp>(parent, initThen(callback, params));
}

void IngredientsPopUp::init(const Params& params)
{
    initIngredients(params.ingredients);
    initButton(params.price);
}

void IngredientsPopUp::initIngredients(const std::vector<MergeItemQuantity>& ingredients)
{
    constexpr float scale = INGREDIENT_SIZE_MULTIPLY;
    // Whatever the table held is removed first, so that a second filling doesn't add to the first.
    ingredientsTable->object()->destroyChildren();
    for (const MergeItemQuantity& ingredient : ingredients) {
        const auto row = ingredientItem.instantiate<IngredientItem>(ingredientsTable->object());
        row->object()->setLocalScale({scale, scale, scale});
        row->init(ingredient, OrderStatus::WithQuantity, {});
    }
    // Needed once the rows exist, since the grid can only place children that it has.
    ingredientsTable->reposition();
}

void IngredientsPopUp::initButton(int price)
{
    buyButton->signalOnClick.AddListener(onClick);
    // The amount is in crystals, despite the setter's name.
    buyButton->setCoinsQuantity(price);
}

}
