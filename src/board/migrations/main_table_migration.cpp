/*
 * Gives the steps for the main island their board: a fixed table id, its controller, and a search
 * through the occupied cells of its stored table.
 */
#include "board/migrations/main_table_migration.h"

#include "board/model/merge_table.h"
#include "board/tables/i_merge_table_controller.h"
#include "board/tables/merge_tables_manager.h"
#include "board/tables/table_ids.h"

namespace quarrytide {

std::string MainTableMigration::targetTable() const
{
    return MAIN_TABLE_ID;
}

Own<IMergeTableController> MainTableMigration::targetController() const
{
    return MergeTablesManager::Instance().getOrCreateTableController(targetTable());
}

MainTableMigration::Cells MainTableMigration::cellsWhere(
    const std::function<bool(const MergeCellContent&)>& condition) const
{
    const Own<IMergeTableController> controller = targetController();
    const Own<MergeTable> table = controller->lastTable().value();
    Cells found;
    for (const auto& [point, cell] : table->cells) {
        if (!cell->content() || controller->ignoredPoints().contains(point)) continue;
        // The list shares its cells with the table, so a step that sets their content changes the
        // stored board, and may do so while it walks the list.
        if (condition(*cell->content())) found.push_back(cell);
    }
    return found;
}

}
