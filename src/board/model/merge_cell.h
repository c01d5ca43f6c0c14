#pragma once

#include "board/model/generic_table.h"
#include "board/model/merge_cell_content.h"

namespace quarrytide {

enum class BlockedCellType { None = 0, Fog = 1 };

// A cell of a board. An item that covers several cells lives on its base cell; the others are part of that one.
struct MergeCell : JSONSupport, ICell {
    Own<MergeCellContent> _content; // The cell's own content. A cell that another item covers has none.
    Own<MergeCell> partOf; // never stored: whoever puts items on a running board links the cells again
    BlockedCellType blockedCellType = BlockedCellType::None;

    // What the cell shows: the base cell's content when it is part of one.
    const Own<MergeCellContent>& content() const { return partOf ? partOf->_content : _content; }
    void setContent(Own<MergeCellContent> content) { _content = std::move(content); }

    Own<MergeCell> clone() const; // Copies the coordinates and the cell's own content, nothing else.

    void fields(Fields& f) override;
};

}
