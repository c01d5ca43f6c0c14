#pragma once

#include "board/model/merge_cell.h"

namespace quarrytide {

struct MapInfo;

// A board. It owns its cells and their contents, so it can't be copied: clone() makes a board that shares neither.
struct MergeTable : GenericTable<MergeCell>, JSONSupport {
    std::vector<Own<MergeCellContent>> pendingContent; // Contents that wait for a free cell.
    int mergesSinceLastBubble = 0;
    // Contents that refreshTable() took off the board. They are not saved.
    std::vector<Own<MergeCellContent>> lostContent;

    MergeTable() = default;
    explicit MergeTable(const MapInfo& mapInfo);
    Own<MergeTable> clone() const; // A deep copy that leaves out the cells marked as fog.

    // Fits a stored board to the map as it is today. What has no place any more, or lies across another item, is lost.
    void refreshTable(const MapInfo& mapInfo);
    void refreshCellPositions(const MapInfo& mapInfo);
    void refreshCells(const MapInfo& mapInfo);

    std::vector<MergePoint> getBlockedCells() const; // The points that visibly blocked contents cover.
    bool isBlockedContentEqual(const MergeTable& other) const; // Compares the contents by identity, not by value.
    // Takes off the first pending content of the same item type.
    void removePendingContent(const MergeCellContent& content);
    void propagateTime(int64_t timeDifference);
    const std::vector<Own<MergeCellContent>>& getLostContent() const { return lostContent; }
    std::vector<MergePoint> getAllPositions() const; // The points of all tiles of the map.
    bool shouldRenderCell(MergePoint point) const override { return cells.contains(point); }

    JSONObject toJSON() const override;
    void fromJSON(const JSONObject& json) override;

private:
    void removeExtraCells(const MapInfo& mapInfo);
    void removeOverlappingItems();
};

}
