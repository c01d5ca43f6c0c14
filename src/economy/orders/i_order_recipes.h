#pragma once

#include "board/model/merge_item_types.h"
#include "engine/core/object.h"

namespace quarrytide {

struct OrdersRecipe;

// The recipes of one table. Heroes store a recipe by its index. All heroes draw from the same list.
class IOrderRecipes {
public:
    virtual ~IOrderRecipes() = default;

    // An index outside the list gives the first recipe for the player's level, or else the default recipe.
    virtual Own<OrdersRecipe> getHeroRecipeByIndex(HeroType type, int index) const = 0;
    // The indexes of the recipes that can be drawn at the player's level.
    virtual std::vector<int> getAvailableHeroRecipeIndexes(HeroType heroType) const = 0;
    // The whole list, followed by the default recipe.
    virtual std::vector<Own<OrdersRecipe>> getAllRecipes() const = 0;
};

}
