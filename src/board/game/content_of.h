#pragma once

#include "board/model/merge_cell.h"

namespace quarrytide {

// What a cell shows, or none for a missing or empty cell. Unlike content(), the answer stays when the cell is cleared.
inline Own<MergeCellContent> contentOf(const Own<MergeCell>& cell)
{
    return cell ? cell->content() : nullptr;
}

}
