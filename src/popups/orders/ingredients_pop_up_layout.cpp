/*
 * Places the button, the question and a centred grid for the missing ingredients, and hands the
 * button, the grid and the row template to the pop-up, which needs them in init.
 */
#include "engine/ui/grid.h"
#include "popups/orders/ingredients_pop_up.h"
#include "popups/pieces/ingredient_item.h"
#include "shell/layouts/pop_up_frame.h"
#include "world/art/hud/shop_art.h"

namespace quarrytide {

void IngredientsPopUp::layOut(Ref<SceneObject> root)
{
    const PopUpFrame frame(root, {900, 720}, _("Missing ingredients"), Palette::orange);
    const auto popUp = root->addComponent<IngredientsPopUp>();
    popUp->ingredientItem = Template(IngredientItem::TEMPLATE);

    Place inside = frame.inside;
    popUp->buyButton = inside.bottom(120, 22).middle(340, 120).crystalsButton();
    popUp->buyButton->object()->setName("Buy");
    inside.top(104, 12).inset(16, 0).label(_("Buy what is missing and start the order right now?"), {.size = 38});

    inside.picture(ShopArt::shelf());
    popUp->ingredientsTable = inside.object("Missing")->addComponent<Grid>();
    // Uses the same factor that initIngredients scales the rows by, plus a gap of 28. An item 100
    // wide would get a cell of 115 + 28 = 143. If only one of the two changed, the gaps would
    // change too.
    popUp->ingredientsTable->cellWidth = IngredientItem::SIZE.x * INGREDIENT_SIZE_MULTIPLY + 28;
    popUp->ingredientsTable->pivot = Pivot::Center;
}

}
