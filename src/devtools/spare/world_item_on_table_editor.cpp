/*
 * Holds the pick for one cell and keeps the picture above it in step. Each frame the cell reads
 * its coordinates, refreshes the lists that the pickers offer, and then shows or removes its
 * viewer. As this runs for each cell in each frame, the steps compare with what they did last and
 * return early if nothing has changed. The lists of groups are built once for each table and
 * shared, while the narrowed list belongs to the cell.
 */
#include "devtools/spare/world_item_on_table_editor.h"

#include "board/model/items_list.h"
#include "board/view/iso_merge_cell.h"
#include "devtools/spare/world_item_on_table_viewer.h"
#include "engine/core/numbers.h"
#include "engine/core/per_run.h"
#include "engine/core/text.h"
#include "engine/scene/scene_object.h"
#include "world/board_view/all_merge_items_rendering.h"

#include <map>
#include <utility>

namespace quarrytide {

namespace {
// With "ab" the list stays whole, and "abc" is the first search that narrows it.
constexpr size_t shortestSearch = 3;
}

// The group, level and blocking type keep their old values. The flag alone makes the cell count as
// empty.
void WorldItemOnTableEditor::init(const std::string& newTableId)
{
    tableId = newTableId;
    empty = true;
}

void WorldItemOnTableEditor::init(
    const std::string& newTableId, const std::string& newGroupId, int level, BlockingLayerTypeTableInfo type)
{
    tableId = newTableId;
    empty = false;
    groupId = newGroupId;
    itemLevel = level;
    blockingLayerType = type;
}

WorldItemOnTableInfo WorldItemOnTableEditor::getGetItemInfo() const
{
    WorldItemOnTableInfo info;
    info.point = point;
    info.groupId = groupId;
    info.itemLevel = itemLevel;
    info.blockingLayerType = blockingLayerType;
    return info;
}

void WorldItemOnTableEditor::UpdateVisualItemOnCell()
{
    point = isoCell()->mergeTableCoordinates();
    refreshGroups();
    // A pick that is only half made, with no group or a negative level, takes neither branch, so
    // the last picture stays until the pick is complete.
    if (empty)
        removeViewer();
    else if (mergeItemsRendering && !groupId.empty() && itemLevel >= 0)
        showPick();
}

// ---- What can be picked -------------------------------------------------------------------------------------------

// A board has a thousand cells, so they share the list of its groups.
auto WorldItemOnTableEditor::groupsOfTable(const std::string& table) -> Own<const Groups>
{
    static PerRun<std::map<std::string, Own<Groups>>> byTable;
    // This is a reference into the map. The first request for a table creates a null entry, and
    // the assignment below fills it for later calls.
    Own<Groups>& groups = (*byTable)[table];
    if (groups) return groups;

    groups = make<Groups>();
    for (const auto& [id, group] : ItemsList::Instance().itemGroups()) {
        // A group without a table id is offered on each table, and one with an id only on its own.
        if (!group->itemGroupTableId.empty() && group->itemGroupTableId != table) continue;
        auto& levels = (*groups)[id];
        for (const MergeItem* item : group->items) levels.push_back(item->level);
    }
    return groups;
}

void WorldItemOnTableEditor::refreshGroups()
{
    if (!groupsLevelsPairs || tableId != previousTable) {
        groupsLevelsPairs = groupsOfTable(tableId);
        previousTable = tableId;
        // The narrowed list still comes from the old table. Forgetting the search makes the code
        // below filter again, even if the text is the same.
        previusSearch.reset();
    }
    if (previusSearch == search) return;
    previusSearch = search;
    // The whole list is the result for a short search. It is shared and not copied, so a longer
    // search must build a new list instead of removing groups from this one.
    groupsLevelsPairsSearch = groupsLevelsPairs;
    if (utf16Length(search) < shortestSearch) return;

    const auto found = make<Groups>();
    for (const auto& [id, levels] : *groupsLevelsPairs)
        if (id.find(lowerCase(search)) != std::string::npos) found->set(id, levels);
    groupsLevelsPairsSearch = found;
}

std::vector<std::string> WorldItemOnTableEditor::GetGroupIds() const
{
    std::vector<std::string> ids;
    if (groupsLevelsPairsSearch)
        for (const auto& [id, levels] : *groupsLevelsPairsSearch) ids.push_back(id);
    return ids;
}

std::vector<int> WorldItemOnTableEditor::GetItemLevel() const
{
    // The levels come from the narrowed list. If the search leaves out the picked group, no levels
    // are offered, though the pick itself stays.
    const std::vector<int>* levels = groupsLevelsPairsSearch ? groupsLevelsPairsSearch->get(groupId) : nullptr;
    return levels ? *levels : std::vector<int>();
}

// ---- What the cell shows ------------------------------------------------------------------------------------------

Ref<IsoMergeCell> WorldItemOnTableEditor::isoCell() const
{
    return object()->component<IsoMergeCell>();
}

// The ground is one picture, so a cell has no sprite to take a depth from. What stands lower on the screen is in front.
int WorldItemOnTableEditor::depth() const
{
    // A cell at y = -1.5 gets depth 150 and one at y = 2 gets -200, so the lower cell has the
    // greater depth.
    return roundToInt(-object()->worldPosition().y * 100);
}

void WorldItemOnTableEditor::showPick()
{
    if (groupId == displayedGroup && itemLevel == displayedLevel && blockingLayerType == displayedBlockingLayerType)
        return;
    // A viewer that already hangs below the cell is taken over, so a second one isn't made beside
    // it.
    if (!tableItemViewer) tableItemViewer = object()->componentInChildren<WorldItemOnTableViewer>();
    if (!tableItemViewer) {
        tableItemViewer = tableItemViewerTemplate.instantiate<WorldItemOnTableViewer>(object());
        tableItemViewer->object()->setLayer(object()->layer(), true);
    }

    if (const ItemRef item = ItemListBuilder::getItem(groupId, itemLevel))
        tableItemViewer->setSpriteParams(*mergeItemsRendering, *item, depth(), blockingLayerType);
    else
        tableItemViewer->tryClear();
    // This is also noted when the item is unknown, so the catalogue isn't asked again in each
    // frame.
    displayedGroup = groupId;
    displayedLevel = itemLevel;
    displayedBlockingLayerType = blockingLayerType;
}

void WorldItemOnTableEditor::removeViewer()
{
    // The field is emptied first, so the following frames of an empty cell find no viewer and
    // destroy nothing twice.
    if (const auto viewer = std::exchange(tableItemViewer, {})) {
        viewer->tryClear();
        viewer->object()->destroy();
    }
    // With these values no valid pick equals the displayed one, so picking the same item again
    // draws it anew.
    displayedGroup.clear();
    displayedLevel = -1;
    displayedBlockingLayerType = BlockingLayerTypeTableInfo::None;
}

}
