#pragma once

#include "engine/core/object.h"

#include <array>

namespace quarrytide {

struct MergeTable;

// Makes the copies of a board that are saved. Each is as good as a clone, but a move changes only a few of some hundred
// cells, so the copier takes an earlier copy that nobody holds any more and replaces just those. The other cells still
// know their JSON from the last time.
class TableCopier {
public:
    Own<MergeTable> copyOf(const MergeTable& table);

private:
    // The newer of the two is usually the board in the player record.
    std::array<Own<MergeTable>, 2> lastCopies;
};

}
