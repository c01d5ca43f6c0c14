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

    void setDepth(int basicDepth) override;
    void initContent(const Own<MergeCellContent>& content) override;
    void updateStatus();

private:
    void showIngredient(const OrdersRecipe& recipe);
    void showReward(const OrdersRecipe& recipe);
};

}
