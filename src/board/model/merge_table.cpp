/*
 * Keeps a stored board in line with the map, and copies, compares, saves and loads it.
 * refreshTable() first takes away what no longer fits and then adds what is missing; both removal
 * steps append the contents they take to lostContent. The tile positions are not part of the JSON,
 * so a board that was just loaded has none until refreshCellPositions() runs.
 */
#include "board/model/merge_table.h"

#include "board/model/map_info.h"
#include "board/model/merge_content_lists.h"
#include "board/model/merge_item.h"
#include "data/records/record_lists.h"

#include <unordered_set>

namespace quarrytide {

MergeTable::MergeTable(const MapInfo& mapInfo)
{
    refreshTable(mapInfo);
}

Own<MergeTable> MergeTable::clone() const
{
    const auto copy = make<MergeTable>();
    for (const auto& [point, cell] : cells) {
        // Skipping the cell here also leaves out its tile position, so the copy has neither.
        if (cell->blockedCellType == BlockedCellType::Fog) continue;
        copy->addCell(point, cell->clone());
        if (const auto position = getCellPosition(point)) copy->addCellPosition(*position);
    }
    copy->pendingContent = quarrytide::clone(pendingContent);
    copy->mergesSinceLastBubble = mergesSinceLastBubble;
    return copy;
}

void MergeTable::refreshTable(const MapInfo& mapInfo)
{
    // The order matters: an item whose base lost its tile must be gone before overlaps are judged,
    // or it would still claim cells from its neighbours.
    removeExtraCells(mapInfo);
    removeOverlappingItems();
    refreshCells(mapInfo);
    refreshCellPositions(mapInfo);
}

void MergeTable::removeExtraCells(const MapInfo& mapInfo)
{
    std::unordered_set<MergePoint> tiles;
    for (const MapTileInfo& tile : mapInfo.tileInfos) tiles.insert(tile.coordinates);
    // The walk yields copies of the entries, so cells can be removed on the way.
    for (const auto& [point, cell] : cells) {
        if (tiles.contains(point)) continue;
        if (cell->content()) lostContent.push_back(cell->content());
        removeCell(point);
    }
}

// Only contents with extra cells are judged. If such an item at A covers B, and B holds a content
// of its own, the item at A is lost. Where two items reach for the same empty cell, the one that
// the walk meets first claims it.
void MergeTable::removeOverlappingItems()
{
    std::unordered_set<MergePoint> claimed;
    for (const auto& [base, cell] : cells) {
        const Own<MergeCellContent> content = cell->content();
        if (cell->partOf || !content || content->item->size == MergeSize()) continue;
        const auto isTaken = [&](MergePoint point) {
            // The item's own base holds its content and would otherwise count as taken.
            if (point == base) return false;
            const Own<MergeCell> covered = getCell(point);
            return (covered && covered->content()) || !claimed.insert(point).second;
        };
        if (std::ranges::none_of(MergePointExtensions::getPartOfPoints(base, content->item->size), isTaken)) continue;
        lostContent.push_back(content);
        cell->setContent({});
    }
}

void MergeTable::refreshCells(const MapInfo& mapInfo)
{
    for (const MapTileInfo& tile : mapInfo.tileInfos) addCell(tile.coordinates);
}

void MergeTable::refreshCellPositions(const MapInfo& mapInfo)
{
    for (const MapTileInfo& tile : mapInfo.tileInfos) addCellPosition(tile.coordinates);
}

std::vector<MergePoint> MergeTable::getBlockedCells() const
{
    std::vector<MergePoint> blocked;
    for (const auto& [point, cell] : cells.entries()) {
        const Own<MergeCellContent>& content = cell->content();
        // Cells that are part of another are skipped, so a content of several cells is counted
        // once, from its base.
        if (cell->partOf || !content || content->blockingLayers != BlockingLayerType::BlockedVisible) continue;
        if (cell->blockedCellType != BlockedCellType::None) continue;
        const auto covered = MergePointExtensions::getPartOfPoints(point, content->item->size);
        blocked.insert(blocked.end(), covered.begin(), covered.end());
    }
    return blocked;
}

bool MergeTable::isBlockedContentEqual(const MergeTable& other) const
{
    if (this == &other) return true; // The player record often holds the very table that was saved.
    const auto isSame = [&](MergePoint point) {
        const Own<MergeCell> mine = getCell(point), theirs = other.getCell(point);
        // A point for which one of the boards has no cell counts as equal.
        return !mine || !theirs || mine->content() == theirs->content();
    };
    // Both directions are needed: a content that is blocked on just one board shows up in that
    // board's list alone.
    return std::ranges::all_of(getBlockedCells(), isSame) && std::ranges::all_of(other.getBlockedCells(), isSame);
}

void MergeTable::removePendingContent(const MergeCellContent& content)
{
    const MergeItem* item = content.item; // the content may be one of the list
    removeFirst(pendingContent, &MergeCellContent::item, item);
}

void MergeTable::propagateTime(int64_t timeDifference)
{
    for (const auto& [point, cell] : cells)
        if (cell->_content) cell->_content->propagateTime(timeDifference);
}

std::vector<MergePoint> MergeTable::getAllPositions() const
{
    std::vector<MergePoint> points;
    for (const auto& [point, position] : cellsPositions) points.push_back(point);
    return points;
}

JSONObject MergeTable::toJSON() const
{
    JSONArray list;
    // Written in walk order. fromJSON() adds the cells in the order of the array, so a search that
    // takes the first match finds the same one after loading.
    for (const auto& [point, cell] : cells.entries()) list.Add(cell->toJSON());
    JSONObject json;
    json.set("cells", list);
    json.set("pendingContent", pendingContent);
    json.set("mergesSinceLastBubble", mergesSinceLastBubble);
    return json;
}

void MergeTable::fromJSON(const JSONObject& json)
{
    cells = {};
    cellsPositions = {};
    for (const Own<MergeCell>& cell : JsonExtensions::readArray<Own<MergeCell>>(json, "cells"))
        addCell(cell->coordinates, cell);
    pendingContent = MergeCellContent::readFromJson(json.getArray("pendingContent"));
    mergesSinceLastBubble = json.getInt("mergesSinceLastBubble");
}

}
