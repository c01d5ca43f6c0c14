#pragma once

#include "board/model/merge_table.h"

namespace quarrytide {

// A board as the player record keeps it. Each save gives it a new revision, by which the game knows its own boards.
struct PlayerMergeTable : JSONSupport {
    std::string tableId;
    Guid revisionId;
    Own<MergeTable> table = make<MergeTable>();

    void fields(Fields& f) override
    {
        f("id", tableId);
        f("revisionId", revisionId);
        f("table", table);
    }
};

}
