/*
 * Draws the two dropdowns that fill tableId and quantity, on which the base's buttons and amount()
 * depend.
 */
#include "devtools/pages/economy/quantity_game_test.h"

#include "board/tables/merge_tables_manager.h"

namespace quarrytide {

// The quantities must be texts of whole numbers, since amount() passes the choice to std::stoi.
void QuantityGameTest::drawTableAndQuantity(const Texts& quantityList)
{
    DropdownFormatted("Table", tableId, MergeTablesManager::Instance().activeTableIds());
    DropdownFormatted("Quantity", quantity, quantityList);
}

}
