#pragma once

#include "board/model/merge_point.h"
#include "board/model/slot_map.h"
#include "engine/core/object.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace quarrytide {

// What every cell of a table has.
struct ICell {
    MergePoint coordinates;
};

// A board as its picture sees it. The bounds never shrink while there are cells.
struct ITable {
    int width = 0, height = 0; // nothing derives these from the cells
    int minX = 0, maxX = 0, minY = 0, maxY = 0;

    virtual ~ITable() = default;
    virtual bool shouldRenderCell(MergePoint point) const = 0;
};

// A sparse board: cells by their points, and the height of the tile under each point that lies on one. The first cell
// that a rule finds is the first one of the walk over the table, so the order of that walk (see SlotMap) is a rule too.
template <class T>
class GenericTable : public ITable {
public:
    SlotMap<MergePoint, Own<T>> cells;
    SlotMap<MergePoint, MergePoint3> cellsPositions;

    // A table owns its cells, so it can be moved but not copied.
    GenericTable() = default;
    GenericTable(GenericTable&&) = default;
    GenericTable& operator=(GenericTable&&) = default;

    int cellsCount() const { return static_cast<int>(cells.size()); }

    // Keeps a cell that is there already.
    void addCell(MergePoint point, Own<T> cell = {})
    {
        if (cells.contains(point)) return;
        setMinMaxXY(point.x, point.y);
        if (!cell) {
            cell = make<T>();
            cell->coordinates = point;
        }
        cells.set(point, std::move(cell));
    }
    void addCellPosition(MergePoint3 position) { cellsPositions.set(position, position); }
    void removeCell(MergePoint point)
    {
        cells.erase(point);
        cellsPositions.erase(point);
    }

    Own<T> getCell(MergePoint point) const
    {
        const Own<T>* cell = cells.get(point);
        return cell ? *cell : Own<T>();
    }
    Own<T> getCell(int x, int y) const { return getCell({x, y}); }
    std::optional<MergePoint3> getCellPosition(MergePoint point) const
    {
        const MergePoint3* position = cellsPositions.get(point);
        return position ? std::optional(*position) : std::nullopt;
    }
    std::optional<MergePoint3> getCellPosition(int x, int y) const { return getCellPosition({x, y}); }

    // Cells on tiles of different heights are never neighbours.
    std::vector<Own<T>> getCellNeighbours(MergePoint point) const
    {
        return neighbours(point, {{-2, 0}, {2, 0}, {0, 2}, {0, -2}});
    }
    // All eight around it.
    std::vector<Own<T>> getDiagonalNeighbours(MergePoint point) const
    {
        return neighbours(point, {{-2, 0}, {-2, 2}, {-2, -2}, {0, 2}, {0, -2}, {2, 0}, {2, 2}, {2, -2}});
    }

private:
    void setMinMaxXY(int x, int y)
    {
        if (cells.empty()) {
            minX = maxX = x;
            minY = maxY = y;
        }
        minX = std::min(minX, x);
        maxX = std::max(maxX, x);
        minY = std::min(minY, y);
        maxY = std::max(maxY, y);
    }
    std::optional<int> tileHeight(MergePoint point) const
    {
        const MergePoint3* position = cellsPositions.get(point);
        return position ? std::optional(position->z) : std::nullopt;
    }
    std::vector<Own<T>> neighbours(MergePoint point, std::initializer_list<MergePoint> steps) const
    {
        std::vector<Own<T>> found;
        const std::optional<int> height = tileHeight(point);
        for (const MergePoint step : steps) {
            const MergePoint next{point.x + step.x, point.y + step.y};
            const Own<T>* cell = cells.get(next);
            if (cell && tileHeight(next) == height) found.push_back(*cell);
        }
        return found;
    }
};

}
