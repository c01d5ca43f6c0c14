/*
 * Picks what a task's icon shows: the visual of its specialization if it has one, otherwise the
 * item from iconItem(), and with neither the icon is hidden.
 */
#include "catalogue/tasks/i_task.h"

#include "board/model/merge_item.h"
#include "world/board_view/item_viewers.h"
#include "world/composition/world_icon_storage.h"
#include "world/task_icons/task_icon.h"
#include "world/task_icons/task_icons_scriptable.h"

namespace quarrytide {

void ITask::renderIcon(TaskIcon& taskIcon, const WorldIconStorage& worldIconStorage) const
{
    MergeItemSpriteViewer& viewer = *taskIcon.icon;
    if (taskInfo->taskIcon != TaskSpecialization::None) {
        const TaskVisual visual = worldIconStorage.taskIcons->getVisual(taskInfo->taskIcon);
        // A visual without parameters leaves the viewer as it was, and the item isn't used in its
        // place.
        if (visual.parameters) viewer.setupSpriteWithParameters(&*visual.parameters);
    } else if (const ItemRef item = iconItem()) {
        ItemViewers::show(viewer, *item);
    } else {
        viewer.object()->setActive(false);
    }
}

}
