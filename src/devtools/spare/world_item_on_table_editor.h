#pragma once

#include "board/model/map_info.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

#include <optional>

namespace quarrytide {

class AllMergeItemsRendering;
class IsoMergeCell;
class WorldItemOnTableViewer;

// The designer's pick for one cell of a board. Change its fields freely: the next frame shows the result.
class WorldItemOnTableEditor final : public Component {
public:
    // Set by the editor's root.
    Ref<AllMergeItemsRendering> mergeItemsRendering;
    Template tableItemViewerTemplate;

    std::string tableId;
    MergePoint point;
    std::string search; // From three characters on, it narrows the groups that are offered.

    bool empty = true;
    std::string groupId;
    int itemLevel = -1;
    BlockingLayerTypeTableInfo blockingLayerType = BlockingLayerTypeTableInfo::None;

    Ref<WorldItemOnTableViewer> tableItemViewer; // It exists only while the cell shows an item.

    void init(const std::string& newTableId);
    void init(const std::string& newTableId, const std::string& newGroupId, int level, BlockingLayerTypeTableInfo type);
    bool notEmpty() const { return !empty; }

    // The options of the two pickers.
    std::vector<std::string> GetGroupIds() const;
    std::vector<int> GetItemLevel() const;

    void UpdateVisualItemOnCell();
    WorldItemOnTableInfo getGetItemInfo() const;

    void everyFrame() override { UpdateVisualItemOnCell(); }

private:
    using Groups = OrderedMap<std::string, std::vector<int>>; // The levels of each group.

    static Own<const Groups> groupsOfTable(const std::string& table);
    Ref<IsoMergeCell> isoCell() const;
    int depth() const;
    void refreshGroups();
    void showPick();
    void removeViewer();

    Own<const Groups> groupsLevelsPairs, groupsLevelsPairsSearch;
    std::string previousTable;
    std::optional<std::string> previusSearch; // None until the search is applied to the table's groups.
    std::string displayedGroup;
    int displayedLevel = -1;
    BlockingLayerTypeTableInfo displayedBlockingLayerType = BlockingLayerTypeTableInfo::None;
};

}
