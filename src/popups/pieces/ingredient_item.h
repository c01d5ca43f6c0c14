#pragma once

#include "board/controllers/order_status.h"
#include "engine/scene/template.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeItemSpriteViewer;
class StateLayout;
struct MergeItemQuantity;

// The card of one ingredient with its amount.
class IngredientItem : public Component {
public:
    static constexpr auto TEMPLATE = "IngredientItem";
    static constexpr Vector2 SIZE{168, 196};
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<CandyLabel> label;
    Ref<StateLayout> layout;
    Ref<GGButton> button;

    // The callback is kept as long as the card. It may be none.
    void init(const MergeItemQuantity& ingredient, OrderStatus ingredientLayout, std::function<void()> callbackVoid);
};

}
