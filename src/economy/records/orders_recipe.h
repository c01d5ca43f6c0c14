#pragma once

#include "board/model/merge_item_quantity.h"
#include "board/model/merge_produced_items.h"

namespace quarrytide {

struct RequiredLevelBounds;
struct TransactionBenefit;

// What a hero asks for and what the hero pays.
struct OrdersRecipe {
    // The player levels at which the recipe can be drawn. Each recipe of a list has an object of its own, which the
    // heroes' copies share, so it also tells recipes with equal contents apart.
    Own<RequiredLevelBounds> requiredLevelBounds;
    int64_t executionTime = 0; // The milliseconds from the start of the order to its completion.
    std::vector<MergeItemQuantity> ingredients; // In a list's recipe these may be placeholders.
    Own<MergeProducedItems> rewards = make<MergeProducedItems>(); // The rewards are its fixed items.

    // Whether both come from the same recipe of a list and ask for the same ingredients.
    bool equals(const Own<OrdersRecipe>& other) const;
    // The name under which analytics know the order, such as wheat-crops:4-x2.
    std::string buildId() const;
    // The rewards as a bundle, with one entry for each distinct item.
    TransactionBenefit getReward() const;
};

}
