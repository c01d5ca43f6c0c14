#pragma once

#include "board/model/merge_item_quantity.h"
#include "engine/scene/template.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class Grid;

// Offers the ingredients that an order lacks for crystals. What its button does is the business of its route.
class IngredientsPopUp : public PopUp {
public:
    struct Params {
        std::vector<MergeItemQuantity> ingredients;
        int price = 0; // In crystals.
    };

    static constexpr auto SCENE = "IngredientsPopUp";
    static constexpr float INGREDIENT_SIZE_MULTIPLY = 1.15f;
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(Ref<GameScene> parent, Params params, Fill<IngredientsPopUp> callback);

    // Set by the layout.
    Ref<CandyButton> buyButton;
    Ref<Grid> ingredientsTable;
    Template ingredientItem;

    SignalVoid onClick;

    void init(const Params& params);

private:
    void initIngredients(const std::vector<MergeItemQuantity>& ingredients);
    void initButton(int price);
};

}
