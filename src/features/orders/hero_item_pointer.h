#pragma once

#include "world/pointers/produced_item_pointer.h"

namespace quarrytide {

struct MergeItemQuantity;
struct OrdersRecipe;

// The bubble above a hero. It shows the crop that the hero lacks, a crop with a mark when the order can be started, an
// hourglass while it runs, and a reward with a tick when it is done.
class HeroItemPointer final : public ProducedItemPointer {
public:
    static constexpr auto TEMPLATE = "HeroItemPointer";
    static void layOut(Ref<SceneObject> root);

    // The first of the rarest. None without ingredients.
    static const MergeItem* findMostExpensiveCrop(const std::vector<MergeItemQuantity>& ingredients);

    Ref<StateLayout> stateLayout; // Its states are those of OrderStatus.
    Ref<Sprite> attentionIcon, doneIcon, timerIcon;
    Ref<Sprite> sideFrame; // It shows while the bubble stands beside the hero's head.

    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;
    void updateStatus();
    std::vector<Vector2> placesBeside() const override;
    void pointFrom(Vector2 place) override;

private:
    void showIngredient(const OrdersRecipe& recipe);
    void showReward(const OrdersRecipe& recipe);

    static constexpr Vector2 SIDE_FRAME{0, 8}; // Its middle, without the tip.
    static constexpr float SIDE_TIP = 16;

    Vector2 standsAt; // Seen from its usual place.
};

}
