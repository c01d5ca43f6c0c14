#pragma once

#include "board/model/merge_cell_content.h"

#include <vector>

namespace quarrytide {

class MergeGameRunner;
struct GameMoveInfo;

// What decides whether the player can make a move that a tutorial expects: its items, what they hold, and whether the
// board has room. When this changes, the move may have become impossible.
class MoveProspects {
public:
    MoveProspects(const MergeGameRunner& runner, const GameMoveInfo& move);
    bool operator==(const MoveProspects&) const = default;

    bool hasAllItems() const { return isComplete; }

private:
    struct ItemState {
        Own<MergeCellContent> item;
        MergeCellContentTag tag;
        int stock;
        bool isResting;
        bool operator==(const ItemState&) const = default;
    };
    std::vector<ItemState> items;
    bool isComplete = true;
    bool isBoardFull;
};

}
