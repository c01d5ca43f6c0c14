/*
 * Changes to the player's data as records: fields() names what is stored of each, and
 * updatePlayer() carries it out on the player. The two board actions find their target by the
 * table id, while the migration action writes a version number into the core data.
 */
#pragma once

#include "backend/records/merge_pending_action.h"

namespace quarrytide {

struct MergeTableSaveTableAction : MergePendingActionOf<"merge.table.table-save"> {
    Own<PlayerMergeTable> mergeTable;

    explicit MergeTableSaveTableAction(Own<PlayerMergeTable> mergeTable)
        : mergeTable(std::move(mergeTable))
    {
    }
    // Saves of the same board share this key, while those of other boards differ. The record must
    // not be null here.
    std::optional<std::string> replacementKey() const override { return mergeTable->tableId; }
    void fields(Fields& f) override { f("mergeTable", mergeTable); }
    void updatePlayer(MergePlayer& player) override;
};

// Takes one content of this item type off the list of those that wait for room.
struct MergeTableRemovePendingContent : MergePendingActionOf<"merge.table.remove-pending-content"> {
    Own<MergeCellContent> content;
    std::string tableId;

    MergeTableRemovePendingContent(Own<MergeCellContent> content, std::string tableId)
        : content(std::move(content))
        , tableId(std::move(tableId))
    {
    }
    void fields(Fields& f) override;
    void updatePlayer(MergePlayer& player) override;
};

struct SaveMigration : PendingActionOf<"merge.workers.save-migration"> {
    int migratedToVersion;

    explicit SaveMigration(int migratedToVersion)
        : migratedToVersion(migratedToVersion)
    {
    }
    void fields(Fields& f) override { f("migratedToVersion", migratedToVersion); }
    void updatePlayer(Player& player) override { player.coreData->migrationVersion = migratedToVersion; }
};

}
