#pragma once

#include "backend/records/player.h"
#include "board/model/items_list.h"
#include "board/rules/merge_rules.h"
#include "board/tables/merge_tables_manager.h"
#include "kit/play_test.h"

namespace quarrytide {

// For tests of boards that aren't open. On the main island the cells from (12, -10) to (20, -2) have no fog, and on the
// second one those from (-8, -12) to (0, -4).
class StoredBoardTest : public PlayTest {
public:
    using Placed = std::vector<std::pair<MergePoint, std::string>>;

    static const MergeItem* item(const std::string& key) { return &*ItemListBuilder::getItemBySerializationId(key); }
    static Own<MergeCellContent> content(const std::string& key) { return MergeRules::createCellContent(item(key)); }
    static std::string keyOf(const MergeItem* item) { return item ? item->serializeId() : "none"; }

    static IMergeTableController& board(const std::string& tableId = "main")
    {
        return *MergeTablesManager::Instance().getOrCreateTableController(tableId);
    }

    // A stored board that has only the cells of these items.
    static Own<PlayerMergeTable> recordWith(const Placed& items, const std::string& tableId = "main")
    {
        const auto record = make<PlayerMergeTable>();
        record->tableId = tableId;
        record->revisionId = newGuid();
        for (const auto& [point, key] : items) {
            record->table->addCell(point);
            record->table->getCell(point)->setContent(content(key));
        }
        return record;
    }
    void logInWith(const std::vector<Own<PlayerMergeTable>>& records)
    {
        logIn([&](ApiPlayer& player) { player.mergeData->mergeTables = records; });
    }
};

}
