/*
 * Notes what a move has to work with: whether the board has no free cell left, and the state of
 * each item that takes part, the one at pointA first.
 */
#include "tutorials/board/move_prospects.h"

#include "board/game/content_of.h"
#include "board/game/game_move_info.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "features/work/item_timer.h"

#include <algorithm>

namespace quarrytide {

MoveProspects::MoveProspects(const MergeGameRunner& runner, const GameMoveInfo& move)
    : isBoardFull(runner.mergeMechanics->onFreeCellsChange.value() == 0)
{
    const auto add = [&](MergePoint point) {
        const auto item = contentOf(runner.getCell(point));
        if (item) items.push_back({item, item->tag, item->remainingItems, ItemTimer::runs(*item)});
        // One empty cell is enough to make this false for good.
        isComplete &= item != nullptr;
    };
    add(move.pointA);
    std::ranges::for_each(move.mergeWith, add);
}

}
