/*
 * Derives a task's icon and search hints from the goal item in its definition.
 */
#include "catalogue/tasks/create_object_task.h"

#include "board/model/items_list.h"
#include "board/model/merge_item.h"

namespace quarrytide {

ItemRef CreateObjectTask::iconItem() const
{
    return info().mergeItems.item();
}

std::vector<const MergeItem*> CreateObjectTask::getHintItems() const
{
    auto items = info().taskCondition.parentItems;
    const ItemRef goal = info().mergeItems.item();
    // The item one level below the goal comes first: a goal of level 4 hints at level 3 before the
    // parent items.
    if (const ItemRef below = ItemListBuilder::getItem(goal->groupId, goal->level - 1))
        items.insert(items.begin(), below);
    return items;
}

}
