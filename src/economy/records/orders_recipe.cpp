/*
 * Compares recipes, names them for analytics and turns their produced items into a reward bundle.
 */
#include "economy/records/orders_recipe.h"

#include "board/model/merge_item_id.h"
#include "economy/records/transaction_benefit.h"

#include <fmt/format.h>

#include <algorithm>

namespace quarrytide {

bool OrdersRecipe::equals(const Own<OrdersRecipe>& other) const
{
    // The bounds object stands for the recipe's identity, so recipes with equal ingredients and
    // times can still differ.
    return other && ingredients == other->ingredients && requiredLevelBounds == other->requiredLevelBounds
        && executionTime == other->executionTime;
}

std::string OrdersRecipe::buildId() const
{
    std::string id;
    // Ingredients follow each other without a separator and in list order, so reordering them
    // changes the id.
    for (const MergeItemQuantity& ingredient : ingredients)
        id += fmt::format("{}-x{}", ingredient.mergeItemSerializationId, ingredient.amount);
    return id;
}

TransactionBenefit OrdersRecipe::getReward() const
{
    TransactionBenefit reward;
    const std::vector<ProducedFixedItem>& items = rewards->fixedItems;
    for (auto item = items.begin(); item != items.end(); ++item) {
        if (std::ranges::find(items, *item) != item) continue; // The item's first appearance has counted them all.
        // For the items A, B, A this adds A twice at the first A, then B once, and skips the last
        // A.
        const auto amount = static_cast<int>(std::ranges::count(items, *item));
        BonusGiftExtensions::addMergeItem(
            reward, MergeItemId{item->groupId, item->level}, amount, BonusGiftExtensions::MAIN_TABLE_ID);
    }
    return reward;
}

}
