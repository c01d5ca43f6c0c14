#include "board/records/board_actions.h"

#include "data/records/record_lists.h"

namespace quarrytide {

namespace {
// Every board of this id is replaced: the controller follows them all, and a stale one would undo the save.
void replaceTableInPlayer(MergePlayer& player, const Own<PlayerMergeTable>& record)
{
    const auto hasSameId = [&](const Own<PlayerMergeTable>& stored) { return stored->tableId == record->tableId; };
    std::ranges::replace_if(player.mergeTables, hasSameId, record);
    appendUnlessThere(player.mergeTables, record);
}
}

void MergeTableSaveTableAction::updatePlayer(MergePlayer& player)
{
    replaceTableInPlayer(player, mergeTable);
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
