#include "board/records/board_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

void MergeTableSaveTableAction::updatePlayer(MergePlayer& player)
{
    replaceOrAppend(player.mergeTables, mergeTable, &PlayerMergeTable::tableId);
}

void MergeTableRemovePendingContent::fields(Fields& f)
{
    f("content", content, ifSet);
    f("tableId", tableId);
}

void MergeTableRemovePendingContent::updatePlayer(MergePlayer& player)
{
    const auto stored = MergeEntitiesExtensions::getTable(player, tableId);
    if (stored && content) stored->table->removePendingContent(*content);
}

}
