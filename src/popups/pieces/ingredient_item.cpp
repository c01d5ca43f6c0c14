/*
 * Fills an ingredient's card from an item and its amount. The amount is written in any state, but
 * layOut lists its label for WithQuantity and not for Clear.
 */
#include "popups/pieces/ingredient_item.h"

#include "board/model/merge_item.h"
#include "board/model/merge_item_quantity.h"
#include "shell/widgets/candy_label.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/item_viewers.h"

namespace quarrytide {

void IngredientItem::init(
    const MergeItemQuantity& ingredient, OrderStatus ingredientLayout, std::function<void()> callbackVoid)
{
    ItemViewers::show(*spriteViewer, *ingredient.item());
    label->setText(std::to_string(ingredient.amount));
    layout->setState(ingredientLayout);
    if (callbackVoid) button->signalOnClick.AddListener(this, std::move(callbackVoid));
}

}
