/*
 * Lists the JSON keys of a hero's order and of a table's orders. The strings are the saved format,
 * so renaming a member must leave its key unchanged.
 */
#include "economy/records/player_orders.h"

namespace quarrytide {

void OrderObject::fields(Fields& f)
{
    f("objectId", objectId);
    f("recipeId", recipeId);
    f("factoryLevel", factoryLevel);
    f("factoryExperience", factoryExperience);
    f("orderType", orderType);
    f("factoryType", factoryType);
    f("heroType", heroType);
    f("recipeIngredients", recipeIngredients);
}

void PlayerOrders::fields(Fields& f)
{
    f("tableId", tableId);
    f("heroes", heroes);
    f("factories", factories);
    f("recipeRefreshedTimes", recipeRefreshedTimes);
    f("animalFactories", animalFactories);
}

}
