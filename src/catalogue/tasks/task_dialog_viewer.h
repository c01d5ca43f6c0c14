#pragma once

#include "catalogue/tasks/i_task_info.h"
#include "engine/core/task.h"

namespace quarrytide {

struct TaskDialogViewer {
    // Plays the story dialogs that belong to one moment of a task in the open scene, one after another.
    static Task<> showTaskDialogs(Own<ITaskInfo> taskInfo, TaskDialogPlacement placement);
};

}
