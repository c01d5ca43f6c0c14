/*
 * Draws the item picker with a table and a count, and on a press sends the chosen quantity to the
 * chosen table's object delivery.
 */
#include "devtools/pages/board/craft_item_game_test.h"

#include "board/electors/electors_manager.h"
#include "board/model/merge_item_quantity.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"

namespace quarrytide {

void CraftItemGameTest::drawWidget()
{
    updatedForCraftItemsGameTest();
    Texts counts;
    for (const int option : countArray) counts.push_back(std::to_string(option));
    Dropdown("Count", count, counts, [this](int index) { count = index; });
    if (Button("Add To Table")) addToTable();
}

void CraftItemGameTest::addToTable() const
{
    // The count is a position, not a quantity: 0 gives 1 item, and 10 gives 25.
    const int itemsCount = countArray[static_cast<size_t>(count)];
    const auto quantities = getItemQuantity(itemsCount);
    // Without a picked item or a table the press does nothing.
    if (!quantities || !tableId) return;
    MergeTablesManager::Instance().tryGetTableController(*tableId)->addItemsToObjectDelivery(
        ElectorsManager::Instance().tryGetElectorsController(*tableId), *quantities);
}

}
