/*
 * Copies a cell and maps it to JSON; the clone gets its own content object, so changing one leaves
 * the other alone.
 */
#include "board/model/merge_cell.h"

namespace quarrytide {

Own<MergeCell> MergeCell::clone() const
{
    const auto copy = make<MergeCell>();
    copy->coordinates = coordinates;
    if (_content) copy->_content = _content->clone();
    return copy;
}

void MergeCell::fields(Fields& f)
{
    if (f.isReading()) {
        const JSONObject content = f.json().getObject("content");
        // Gives null for an unknown item, so such a cell loads empty.
        _content = content ? MergeCellContent::readFromJson(content) : nullptr;
    } else {
        f("content", _content, ifSet);
    }
    f("coordinates", coordinates);
    f("blockedCellType", blockedCellType, ifNotZero);
}

}
