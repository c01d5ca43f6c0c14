#pragma once

#include "board/tables/i_merge_table_controller.h"
#include "board/tables/i_merge_table_manager_api.h"
#include "board/tables/table_ids.h"
#include "engine/core/ordered_map.h"
#include "runtime/app/manager.h"

namespace quarrytide {

class AllMergeItemsRendering;
class IMergeTableBuilder;
struct MergePlayer;

// Owns the controllers of the boards, and hands each of them its record at every player update.
class MergeTablesManager : public TrueAsyncManager<MergeTablesManager>, public IMergeTableManagerApi {
public:
    MergeTablesManager();

    // Loads the maps. No controller can be made before this has finished. It fails when a map can't be read.
    Task<> init() override;

    // Both answer none for an id that no board has.
    Own<IMergeTableController> getOrCreateTableController(const std::string& tableId);
    Own<IMergeTableController> tryGetTableController(const std::string& tableId) const;
    // The ids of the controllers that have been made, oldest first.
    std::vector<std::string> activeTableIds() const;

    // The pictures of all items.
    Ref<AllMergeItemsRendering> mergeItemsRendering() const;

    void updateTableInPlayer(const Own<PlayerMergeTable>& record, PendingActionMode mode) override;
    Own<MergeTable> createNewTable(const std::string& tableId, const MapInfo& mapInfo) override;

private:
    void onPlayerUpdated(const MergePlayer& player);

    OrderedMap<std::string, Own<IMergeTableBuilder>> tableCreators;
    OrderedMap<std::string, Own<IMergeTableController>> tableManagers;
};

}
