#pragma once

#include "board/model/merge_cell.h"

namespace quarrytide {

struct MapInfo;

// A board. It owns its cells and their contents, so it can't be copied: clone() makes a board that shares neither.
struct MergeTable : GenericTable<MergeCell>, JSONSupport {
    std::vector<Own<MergeCellContent>> pendingContent; // owed to the board until there is room
    int mergesSinceLastBubble = 0;
    std::vector<Own<MergeCellContent>> lostContent; // taken off by a refresh; not stored

    MergeTable() = default;
    explicit MergeTable(const MapInfo& mapInfo);
    Own<MergeTable> clone() const; // without cells in the fog

    // Fits a stored board to the map as it is today. What has no place any more, or lies across another item, is lost.
    void refreshTable(const MapInfo& mapInfo);
    void refreshCellPositions(const MapInfo& mapInfo);
    void refreshCells(const MapInfo& mapInfo);

    std::vector<MergePoint> getBlockedCells() const; // all that visibly blocked contents cover
    bool isBlockedContentEqual(const MergeTable& other) const; // compares the contents as objects
    // Takes off the first pending content of the same item type.
    void removePendingContent(const MergeCellContent& content);
    void propagateTime(int64_t timeDifference);
    const std::vector<Own<MergeCellContent>>& getLostContent() const { return lostContent; }
    std::vector<MergePoint> getAllPositions() const; // of all tiles
    bool shouldRenderCell(MergePoint point) const override { return cells.contains(point); }

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;

private:
    void removeExtraCells(const MapInfo& mapInfo);
    void removeOverlappingItems();
};

}
