#include "board/tables/merge_tables_manager.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/records/board_actions.h"
#include "board/tables/main_table_builder.h"
#include "board/tables/merge_table_controller.h"
#include "board/tables/second_table_builder.h"
#include "shell/widgets/icon_storages.h"
#include "world/board_view/all_merge_items_rendering.h"

#include <array>

namespace quarrytide {

namespace {
// Dropped managers stay until the run ends, and every trip between the islands is a new log-in, so their boards would
// pile up. The last manager keeps its own, because flows of the scene that has just gone may still be ending.
void releaseBoardsBefore(MergeTablesManager& newest)
{
    static PerRun<std::array<Ref<MergeTablesManager>, 2>> recent;
    auto& [beforeLast, last] = *recent;
    if (last.get() == &newest) return; // Two log-ins that overlap set up the same manager.
    if (beforeLast)
        for (const std::string& id : beforeLast->activeTableIds())
            as<MergeTableController>(beforeLast->tryGetTableController(id))->releaseBoards();
    beforeLast = std::exchange(last, &newest);
}
}

MergeTablesManager::MergeTablesManager()
    : tableCreators{{MAIN_TABLE_ID, make<MainTableBuilder>()}, {SECOND_TABLE_ID, make<SecondTableBuilder>()}}
{
}

Task<> MergeTablesManager::init()
{
    releaseBoardsBefore(*this);
    for (const auto& [id, builder] : tableCreators) {
        builder->init(this);
        co_await builder->loadMap();
    }
    MergeApi::Instance().playerUpdate.subscribe(
        &MergeApi::ManagersContext(), [this](const Own<MergePlayer>& player) { onPlayerUpdated(*player); });
}

// A stored board that this version of the game doesn't know stays in the player record, untouched.
void MergeTablesManager::onPlayerUpdated(const MergePlayer& player)
{
    const auto records = player.mergeTables; // A controller's listeners may save a board meanwhile.
    for (const Own<PlayerMergeTable>& record : records)
        if (const auto controller = getOrCreateTableController(record->tableId)) controller->onPlayerUpdated(record);
}

Own<IMergeTableController> MergeTablesManager::getOrCreateTableController(const std::string& tableId)
{
    if (const auto known = tryGetTableController(tableId)) return known;
    const auto* builder = tableCreators.get(tableId);
    if (!builder) return nullptr;
    const Own<IMergeTableController> controller = (*builder)->createTableController(tableId);
    controller->init();
    return tableManagers.set(tableId, controller);
}

Own<IMergeTableController> MergeTablesManager::tryGetTableController(const std::string& tableId) const
{
    const auto* controller = tableManagers.get(tableId);
    return controller ? *controller : nullptr;
}

std::vector<std::string> MergeTablesManager::activeTableIds() const
{
    std::vector<std::string> ids;
    for (const auto& [id, controller] : tableManagers) ids.push_back(id);
    return ids;
}

void MergeTablesManager::updateTableInPlayer(const Own<PlayerMergeTable>& record, PendingActionMode mode)
{
    ApiPendingActions::addAction(make<MergeTableSaveTableAction>(record), mode);
}

Own<MergeTable> MergeTablesManager::createNewTable(const std::string& tableId, const MapInfo& mapInfo)
{
    return tableCreators.at(tableId)->createTable(mapInfo);
}

Ref<AllMergeItemsRendering> MergeTablesManager::mergeItemsRendering() const
{
    return GlobalIconStorage::Instance()->allMergeItemsPrefab.component<AllMergeItemsRendering>();
}

}
