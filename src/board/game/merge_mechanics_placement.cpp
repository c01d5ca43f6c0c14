/*
 * Keeps the links between items and the cells they cover, and finds room for them. An item's
 * content is stored in its base cell, while the other cells of its footprint point to that base
 * through partOf. putContent and removeContent change both sides together, so items have to be
 * moved through them. The nearest-cell searches share one scan, and isEnoughSpace combines
 * searching, placing and lifting into a trial that restores the board before it answers.
 */
#include "board/game/merge_mechanics.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"

#include <limits>

namespace quarrytide {

namespace {

// Of equally near cells the first in table order wins. Only a cell that would win is asked about.
template <class Condition>
Own<MergeCell> nearestCellWhere(const MergeTable& table, Vector2 target, const Condition& qualifies)
{
    Own<MergeCell> nearest;
    // Squared distances order the cells just as real ones do, without a root. Starting at infinity
    // lets the first qualifying cell in; if none qualifies, the answer stays empty.
    float shortest = std::numeric_limits<float>::infinity();
    for (const auto& [point, cell] : table.cells.entries()) {
        const Vector2 way = static_cast<Vector2>(point) - target;
        const float squaredDistance = way.x * way.x + way.y * way.y;
        if (squaredDistance < shortest && qualifies(cell)) {
            nearest = cell;
            shortest = squaredDistance;
        }
    }
    return nearest;
}

std::optional<int> tileHeightAt(const MergeTable& table, MergePoint point)
{
    const auto position = table.getCellPosition(point);
    return position ? std::optional(position->z) : std::nullopt;
}

}

void MergeMechanics::putContent(Own<MergeCell> cell, Own<MergeCellContent> content)
{
    if (!cell || !content || !content->item) return;
    for (const MergePoint point : getPartOfPoints(content->item->size, cell->coordinates)) {
        // The fit is not checked here: whatever these cells held is dropped, and points off the
        // board are skipped. Room must be found beforehand.
        if (const auto part = table().getCell(point)) {
            part->partOf = cell;
            part->setContent(nullptr);
        }
    }
    // The footprint can include the base itself, which the loop has then made a part of itself.
    // This is undone before the content is set.
    cell->partOf = nullptr;
    cell->setContent(std::move(content));
}

void MergeMechanics::removeContent(Own<MergeCell> cell)
{
    const auto base = cell ? gameRunner->getCell(cell->coordinates) : nullptr;
    const auto content = contentOf(base);
    if (!content) return;
    // The item's size is needed to find its parts, so the content is cleared last. Parts that
    // belong to another base stay untouched.
    for (const MergePoint point : getPartOfPoints(content->item->size, base->coordinates))
        if (const auto part = table().getCell(point); part && part->partOf == base) part->partOf = nullptr;
    base->setContent(nullptr);
}

void MergeMechanics::updatePartOfCells(const Own<MergeCell>& cell)
{
    const auto content = contentOf(cell);
    if (!content || isPartCell(cell) || !content->item->multiCell()) return;
    // Lifting the item and putting it back rebuilds the partOf links of its footprint. The local
    // content holds the item in between.
    removeContent(cell);
    putContent(cell, content);
}

void MergeMechanics::updateAllPartOfCells()
{
    for (const auto& [point, cell] : table().cells) updatePartOfCells(cell);
}

MergeMechanics::Points MergeMechanics::getPartOfPoints(MergeSize size, MergePoint point)
{
    return MergePointExtensions::getPartOfPoints(point, size);
}

MergePoint MergeMechanics::getBasePoint(MergePoint point) const
{
    const auto base = gameRunner->getCell(point);
    return base ? base->coordinates : point;
}

MergePoint MergeMechanics::getCenterPointForCell(const Own<MergeCell>& cell) const
{
    const MergeSize size = cell->content() ? cell->content()->item->size : MergeSize();
    return MergePointExtensions::getMiddlePointForSize(getBasePoint(cell->coordinates), size);
}

bool MergeMechanics::isEmptyCell(const Own<MergeCell>& cell)
{
    return !cell->content();
}

bool MergeMechanics::isPartCell(const Own<MergeCell>& cell)
{
    return cell->partOf != nullptr;
}

bool MergeMechanics::canFit(const Own<MergeCell>& to, MergeSize size) const
{
    return canFit(getPartOfPoints(size, to->coordinates));
}

bool MergeMechanics::canFit(const Points& points) const
{
    if (points.empty()) return false;
    // An item must lie level. The first point sets the height, so tiles at heights 1, 1 and 2
    // would be refused.
    const std::optional<int> height = tileHeightAt(table(), points.front());
    return std::ranges::all_of(points, [&](MergePoint point) {
        const auto cell = table().getCell(point);
        // isEmptyCell dereferences the cell, so it may only be asked about one that isIgnoredCell
        // has let through.
        return !mergeRules().isIgnoredCell(cell) && isEmptyCell(cell) && tileHeightAt(table(), point) == height;
    });
}

// The answer comes from a trial on the board itself, so that it is exactly what placing the contents will find.
bool MergeMechanics::isEnoughSpace(MergePoint to, const Points& fromPoints, const Contents& newContent)
{
    std::vector<std::pair<Own<MergeCell>, Own<MergeCellContent>>> lifted;
    for (const MergePoint point : fromPoints) {
        const auto cell = gameRunner->getCell(point);
        // A second point of an item that is already lifted yields no content, and putContent later
        // passes over such an entry.
        lifted.emplace_back(cell, contentOf(cell));
        removeContent(cell);
    }
    Cells tried;
    for (const auto& content : newContent) {
        const auto cell = findNearestFreeCell(to, content->item->size);
        if (!cell) break;
        // Each content takes its place before the next search, so that two can't claim the same
        // cell.
        putContent(cell, content);
        tried.push_back(cell);
    }
    // The trial contents must be gone before the old ones return, as both may have used the same
    // cells.
    for (const auto& cell : tried) removeContent(cell);
    for (const auto& [cell, content] : lifted) putContent(cell, content);
    return tried.size() == newContent.size();
}

bool MergeMechanics::tableHasEmptyCells() const
{
    // Neither an item's size nor off-limits cells are considered, so true doesn't promise that an
    // item will fit.
    return std::ranges::any_of(table().cells, [](const auto& entry) { return isEmptyCell(entry.second); });
}

Own<MergeCell> MergeMechanics::findNearestFreeCell(Vector2 target, MergeSize size, const Points& ignore) const
{
    return nearestCellWhere(table(), target, [&](const Own<MergeCell>& cell) {
        // A point in ignore is barred as the base; a footprint that starts elsewhere may still
        // cover it.
        return isEmptyCell(cell) && std::ranges::find(ignore, cell->coordinates) == ignore.end() && canFit(cell, size);
    });
}

Own<MergeCell> MergeMechanics::findNearestFreeCellWithTag(Vector2 target, MergeCellContentTag tag) const
{
    const auto nearest = nearestCellWhere(
        table(), target, [tag](const Own<MergeCell>& cell) { return cell->content() && cell->content()->tag == tag; });
    return nearest ? gameRunner->getCell(nearest->coordinates) : nullptr;
}

Own<MergeCell> MergeMechanics::findNearestFilledCell(Vector2 target) const
{
    return nearestCellWhere(table(), target,
        [this](const Own<MergeCell>& cell) { return cell->content() && !mergeRules().isBlockedContent(cell); });
}

Own<MergeCell> MergeMechanics::findNearestCell(Vector2 target) const
{
    return nearestCellWhere(table(), target, [](const Own<MergeCell>&) { return true; });
}

Own<MergeCell> MergeMechanics::getElementFromTable(const MergeItem* item) const
{
    for (const auto& [point, cell] : table().cells)
        if (cell->content() && cell->content()->item->Equals(item)) return cell;
    return {};
}

MergeMechanics::Cells MergeMechanics::getCellsOccupiedByGroup(const std::string& groupID) const
{
    Cells bases;
    for (const auto& [point, cell] : table().cells) {
        if (!cell->content() || cell->content()->item->groupId != groupID) continue;
        const auto& base = isPartCell(cell) ? cell->partOf : cell;
        // Several cells of a large item can lead to one base, which is listed once. The list is
        // separate from the table, so shapeShiftGroup can change the board while walking it.
        const bool isListed = cell->content()->item->multiCell() && std::ranges::find(bases, base) != bases.end();
        if (!isListed) bases.push_back(base);
    }
    return bases;
}

MergeMechanics::Cells MergeMechanics::getCellsAvailableConsumableItemsForTable(MergeConsumableType type) const
{
    Cells cells;
    for (const auto& [point, cell] : table().cells)
        if (cell->content() && mergeRules().isAvailableCellWithConsumableItem(cell, type)) cells.push_back(cell);
    return cells;
}

}
