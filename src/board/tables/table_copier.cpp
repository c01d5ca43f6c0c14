#include "board/tables/table_copier.h"

#include "board/model/merge_content_lists.h"
#include "board/model/merge_table.h"
#include "data/records/record_lists.h"

#include <algorithm>
#include <optional>

namespace quarrytide {

namespace {
// All that is saved of a cell.
struct CellState {
    MergePoint coordinates;
    BlockedCellType blockedCellType = BlockedCellType::None;
    Guid id;
    const MergeItem* item = nullptr;
    int remainingProductionLimit = 0, remainingItems = 0;
    MergeCellContentTag tag = MergeCellContentTag::None;
    int64_t lastItemRespawn = 0; // On the backend's clock, as it is saved.
    BlockingLayerType blockingLayers = BlockingLayerType::None;

    friend bool operator==(const CellState&, const CellState&) = default;
};

// None for the few cells whose building has a list of needs. They always count as changed.
std::optional<CellState> stateOf(const MergeCell& cell)
{
    if (!cell._content) return CellState{cell.coordinates, cell.blockedCellType};
    const MergeCellContent& content = *cell._content;
    if (!content.requiredItems.empty()) return std::nullopt;
    return CellState{cell.coordinates, cell.blockedCellType, content.id, content.item, content.remainingProductionLimit,
        content.remainingItems, content.tag, content.lastItemRespawn.asBackendTime(), content.blockingLayers};
}

// A cell that hands out the same JSON for as long as its state stays the same. Nobody changes that JSON.
class SavedCell : public MergeCell {
public:
    explicit SavedCell(const MergeCell& cell)
        : MergeCell(cell)
    {
    }

    JSONObject toJSON() const override
    {
        const auto state = stateOf(*this);
        if (!state || state != writtenState) {
            written = MergeCell::toJSON();
            writtenState = state;
        }
        return written;
    }

private:
    mutable JSONObject written = nullptr;
    mutable std::optional<CellState> writtenState;
};

Own<MergeTable> freshCopyOf(const MergeTable& table)
{
    const auto copy = table.clone();
    for (const auto& [point, cell] : copy->cells) copy->cells.set(point, make<SavedCell>(*cell));
    return copy;
}

// Answers false, and leaves the copy half done, when the board's cells are no longer those of the copy.
bool bringUpToDate(MergeTable& copy, const MergeTable& table)
{
    if (copy.cells.size() != table.cells.size() || !std::ranges::equal(copy.cellsPositions, table.cellsPositions))
        return false;
    auto copies = copy.cells.entries();
    auto copied = copies.begin();
    for (const auto& [point, cell] : table.cells.entries()) {
        const auto& [copiedPoint, copiedCell] = *copied++;
        if (copiedPoint != point || cell->blockedCellType == BlockedCellType::Fog) return false;
        const auto state = stateOf(*cell);
        if (!state || state != stateOf(*copiedCell)) copy.cells.set(point, make<SavedCell>(*cell->clone()));
    }
    copy.pendingContent = clone(table.pendingContent);
    copy.mergesSinceLastBubble = table.mergesSinceLastBubble;
    copy.lostContent.clear();
    return true;
}
}

Own<MergeTable> TableCopier::copyOf(const MergeTable& table)
{
    auto& [older, newer] = lastCopies;
    const bool isSpare = older.shared().use_count() == 1;
    if (!isSpare || !bringUpToDate(*older, table)) older = freshCopyOf(table);
    std::swap(older, newer);
    return newer;
}

}
