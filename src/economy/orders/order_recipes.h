#pragma once

#include "economy/orders/i_order_recipes.h"

namespace quarrytide {

// The recipes that both worlds share. A world only chooses the group of buildings in which its heroes pay. The list
// never changes once it is made.
class OrderRecipes : public IOrderRecipes {
public:
    static constexpr int MAX_LEVEL = 40;

    Own<OrdersRecipe> getHeroRecipeByIndex(HeroType type, int index) const override;
    std::vector<int> getAvailableHeroRecipeIndexes(HeroType heroType) const override;
    std::vector<Own<OrdersRecipe>> getAllRecipes() const override;

    // A new recipe for a hero whose own is lost, at a level that has no other.
    Own<OrdersRecipe> defaultHeroRecipe() const;

protected:
    explicit OrderRecipes(std::string buildingsGroupId);

private:
    std::string buildingsGroupId;
    std::vector<Own<OrdersRecipe>> heroRecipes;
};

struct MainOrdersRecipes : OrderRecipes {
    MainOrdersRecipes();
};

struct SecondOrdersRecipes : OrderRecipes {
    SecondOrdersRecipes();
};

}
