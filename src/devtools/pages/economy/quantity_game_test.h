#pragma once

#include "board/tables/table_ids.h"
#include "devtools/console/u_game_test_widget.h"

namespace quarrytide {

// The base of pages that add or take a chosen quantity on a chosen table.
class QuantityGameTest : public UGameTestWidget {
public:
    bool isActive() const override { return isGameReady(); }

protected:
    void drawTableAndQuantity(const Texts& quantityList);

    // Each draws a button, and answers true when it is clicked after the tester has chosen what it needs.
    bool TableButton(const std::string& label) const { return Button(label) && tableId; }
    bool QuantityButton(const std::string& label) const { return TableButton(label) && quantity; }

    int amount() const { return std::stoi(quantity.value()); }

    // The chosen table's controller, or else the main table's.
    template <class Manager, class Controller>
    Own<Controller> controller(Own<Controller> (Manager::*tryGet)(const std::string&) const) const
    {
        const auto own = (Manager::Instance().*tryGet)(tableId.value_or(MAIN_TABLE_ID));
        return own ? own : (Manager::Instance().*tryGet)(MAIN_TABLE_ID);
    }

    Choice tableId, quantity;
};

}
