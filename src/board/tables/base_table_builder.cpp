/*
 * Turns a map's files into a board. loadMap reads the layout and the list of starting items,
 * createTable fills a new table from both, and createTableController hands the layout and the
 * items gathered by keep to a new controller. loadMap has to finish before the other two or
 * mapInfo are used, and keep counts only for controllers created after it.
 */
#include "board/tables/base_table_builder.h"

#include "board/model/items_list.h"
#include "board/model/map_info.h"
#include "board/rules/merge_rules.h"
#include "board/tables/merge_table_controller.h"
#include "data/json/json_resource.h"
#include "engine/program/fatal_error.h"
#include "services/analytics/in_game_event_info.h"
#include "world/board_view/table_consumables_actions_creator.h"

#include <fmt/format.h>

namespace quarrytide {

namespace {
// There is no game without its maps. A text that isn't JSON reads as a fresh record, which names no map.
template <class Layout>
Task<Own<Layout>> readLayout(std::string name)
{
    const Own<Layout> layout = co_await JsonResource::readResourceFromFileMultiThreaded<Layout>(name);
    if (layout && !layout->mapId.empty()) co_return layout;
    FatalError::raise("The game's file " + name + " is missing or damaged.");
    // Ends the coroutine if raise returns, so a caller never gets an empty layout.
    throw std::runtime_error("Can't load Resource " + name);
}

// An entry with an unknown item or a point outside the table is logged and skipped, and the rest
// of the map still loads.
void addItem(MergeTable& table, const WorldItemOnTableInfo& entry)
{
    const MergeItem* item = ItemListBuilder::getItem(entry.groupId, entry.itemLevel);
    if (!item) return logException(fmt::format("ITEM NOT FOUND : {} + {}", entry.groupId, entry.itemLevel));
    const Own<MergeCell> cell = table.getCell(entry.point);
    if (!cell) return logError(fmt::format("Table cell is missing at {}.", entry.point.ToString()));
    cell->setContent(MergeRules::createCellContent(item));
    // Set last, because the layers belong to the content created just above.
    cell->content()->blockingLayers = WorldItemOnTableInfo::convertType(entry.blockingLayerType);
}
}

BaseTableBuilder::BaseTableBuilder(std::string mapId)
    : mapId(std::move(mapId))
{
}

void BaseTableBuilder::keep(const std::string& groupId, int level, PersistentFlags flags)
{
    persistentItems.push_back({ItemListBuilder::getItem(groupId, level), flags});
}

Task<> BaseTableBuilder::loadMap()
{
    // With the mapId "x" this reads "maps/x", then "maps/xTableItemsInfo".
    layout = co_await readLayout<MapInfo>("maps/" + mapId);
    itemsOnMapInfo = co_await readLayout<ItemsOnMapInfo>("maps/" + mapId + "TableItemsInfo");
}

const MapInfo& BaseTableBuilder::mapInfo() const
{
    return *layout;
}

Own<MergeTable> BaseTableBuilder::createTable(const MapInfo& map) const
{
    const auto table = make<MergeTable>(map);
    for (const WorldItemOnTableInfo& entry : itemsOnMapInfo->itemOnTableInfos) addItem(*table, entry);
    return table;
}

Own<IMergeTableController> BaseTableBuilder::createTableController(const std::string& tableId) const
{
    // The item list is stored after the layout, so its presence shows that both were read.
    if (!itemsOnMapInfo) throw std::logic_error("The board " + tableId + " has no map");
    return make<MergeTableController>(MergeTableController::Setup{
        .tableId = tableId,
        .managerApi = managerApi,
        .mergeRules = make<MergeRules>(),
        .mergeConsumablesActionsFactory = make<TableConsumablesActionsCreator>(),
        .mapInfo = layout,
        .eventInfo = InGameEventInfo::createForTable(tableId),
        .features = MergeTableFeatureSets::mainGame,
        .persistentItems = persistentItems,
    });
}

}
