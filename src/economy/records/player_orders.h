#pragma once

#include "board/model/merge_item_quantity.h"
#include "board/model/merge_item_types.h"

namespace quarrytide {

// The order that a hero holds.
struct OrderObject : JSONSupport {
    Guid objectId; // The id of the hero's content on the board.
    int recipeId = 0; // The recipe's index in the board's list of recipes.
    int factoryLevel = 0;
    int factoryExperience = 0;
    SpecialItemType orderType = SpecialItemType::None;
    FactoryType factoryType = FactoryType::None;
    HeroType heroType = HeroType::None;
    std::vector<MergeItemQuantity> recipeIngredients; // The ingredients that were drawn for this hero's order.

    void fields(Fields& f) override;
};

struct AnimalFactoryObject : JSONSupport {
    Guid objectId;
    int factoryLevel = 0;
    int factoryExperience = 0;

    void fields(Fields& f) override
    {
        f("objectId", objectId);
        f("factoryLevel", factoryLevel);
        f("factoryExperience", factoryExperience);
    }
};

// The heroes' orders and the animal factories of one table.
struct PlayerOrders : JSONSupport {
    std::string tableId;
    std::vector<Own<OrderObject>> heroes;
    std::vector<Own<OrderObject>> factories; // Orders of a kind that no longer exists. They are kept for old saves.
    std::vector<Own<AnimalFactoryObject>> animalFactories;
    int recipeRefreshedTimes = 0;

    void fields(Fields& f) override;
};

}
