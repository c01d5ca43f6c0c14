#include "board/records/board_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

// Every board of this id is replaced: the controller follows them all, and a stale one would undo the save.
void MergeTableSaveTableAction::updatePlayer(MergePlayer& player)
{
    const auto hasSameId = [&](const Own<PlayerMergeTable>& stored) { return stored->tableId == mergeTable->tableId; };
    std::ranges::replace_if(player.mergeTables, hasSameId, mergeTable);
    appendUnlessThere(player.mergeTables, mergeTable);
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
