/*
 * Scores a move against one task and picks the items that illustrate it. The move's type is tested
 * first, then its item against the item and group filters. Nothing here changes progress; the
 * score goes back to the caller.
 */
#include "catalogue/tasks/merge_move_task.h"

#include "board/game/content_of.h"
#include "board/model/merge_item.h"

namespace quarrytide {

namespace {
// The item that a move acted on or, as after a merge, the first one that it made.
ItemRef itemOfMove(const MergeMoveResult& move)
{
    if (move.lastItem) return move.lastItem;
    const auto made = move.newItemsProduced.empty() ? nullptr : contentOf(move.newItemsProduced.front());
    return made ? made->item : ItemRef();
}

bool isDesired(const MergeMoveTaskInfo& task, const MergeItem& item)
{
    if (task.desiredLastItem && !item.Equals(task.desiredLastItem)) return false;
    return !task.desiredGroups || std::ranges::count(*task.desiredGroups, item.groupId) > 0;
}
}

int MergeMoveTask::getScore(const MergeMoveResult& move) const
{
    if (std::ranges::count(info().desiredMove, move.moveType) == 0) return 0;
    // A move for which no item is found skips the filters and can still score.
    if (const ItemRef item = itemOfMove(move); item && !isDesired(info(), *item)) return 0;
    // Integer division drops the rest: with a count of 3, 7 points score 2 and 2 points score 0.
    return info().desiredMergedItemsCount < 1 ? 1 : move.mergeFigurePoints / info().desiredMergedItemsCount;
}

ItemRef MergeMoveTask::iconItem() const
{
    const auto& parents = info().taskCondition.parentItems;
    return info().desiredLastItem || parents.empty() ? info().desiredLastItem : ItemRef(parents.back());
}

std::vector<const MergeItem*> MergeMoveTask::getHintItems() const
{
    auto items = info().taskCondition.parentItems;
    if (info().desiredLastItem) items.insert(items.begin(), info().desiredLastItem);
    return items;
}

}
