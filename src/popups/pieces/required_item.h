#pragma once

#include "board/controllers/order_status.h"
#include "board/model/merge_item_quantity.h"
#include "engine/scene/template.h"
#include "runtime/app/signal.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class MergeItemSpriteViewer;
class Sprite;
class StateLayout;

// The card of one item: bare (Clear), with its count (ItemQuantity), with how much of it the player holds and how much
// an order needs (WithQuantity), or ticked off as handed in (InBlur).
class RequiredItem : public Component {
public:
    using Items = std::vector<const MergeItem*>;

    static constexpr auto TEMPLATE = "RequiredItem";
    static constexpr Vector2 SIZE{168, 196};
    static void layOut(Ref<SceneObject> root);

    // Clear lists every item by itself, and ItemQuantity counts equal ones together. Other looks list nothing.
    static std::vector<MergeItemQuantity> getItemWithQuantities(const Items& items, OrderStatus type);
    static void InstantiateItems(const Ref<SceneObject>& parent, const Items& items, OrderStatus orderStatus,
        const Template& prefab = Template(TEMPLATE));

    // Set by the layout.
    Ref<Sprite> background;
    Ref<MergeItemSpriteViewer> spriteViewer;
    Ref<CandyLabel> needLabel, totalLabel, itemQuantityLabel;
    Ref<StateLayout> layout;
    Ref<Sprite> notEnoughItemIcon;
    Ref<GGButton> infoButton;

    Signal<const MergeItem*> onHowToGetClick; // Only an order that has not started and lacks the item raises it.

    void init(const MergeItemQuantity& ingredient, int totalAmount, OrderStatus ingredientLayout);

private:
    static bool canShowHowToGetInfo(OrderStatus currentLayout) { return currentLayout == OrderStatus::WithQuantity; }
    void initLayout(const MergeItemQuantity& ingredient, int totalAmount, bool canShowHowToGetMenu);
};

}
