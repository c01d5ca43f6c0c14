#pragma once

#include "devtools/pages/economy/quantity_game_test.h"

#include <map>

namespace quarrytide {

// Adds and takes the ingredients of the heroes' orders.
class OrdersControllerGameTest final : public QuantityGameTest {
public:
    std::string getName() const override { return "Orders Controller"; }
    void drawWidget() override;

private:
    void listIngredients();
    Texts namesInGroup() const;

    std::map<std::string, Texts> groupsSerializatIdsPairs; // The keys of each group's ingredients.
    std::map<std::string, std::string> serializationIds; // By name. Of two items with one name, the first keeps it.
    Choice groupId, name;
};

}
