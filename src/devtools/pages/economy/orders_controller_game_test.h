#pragma once

#include "devtools/pages/economy/quantity_game_test.h"

#include <map>

namespace quarrytide {

struct MergeItem;

// Adds and takes the ingredients of the heroes' orders.
class OrdersControllerGameTest final : public QuantityGameTest {
public:
    std::string getName() const override { return "Orders Controller"; }
    void drawWidget() override;

private:
    void listIngredients();

    std::map<std::string, Texts> namesByGroup;
    std::map<std::string, const MergeItem*> itemsByName; // Of two items with one name, the first keeps it.
    Choice groupId, name;
};

}
