#pragma once

#include "catalogue/records/task_specialization.h"
#include "shell/tools/inspector_storage.h"
#include "world/board_view/sprites_parameters.h"

namespace quarrytide {

// How one kind of task looks. Either part may be missing.
struct TaskVisual {
    std::optional<SpritesParameters> parameters;
    Own<Picture> background;
};

// The pictures of the kinds of task, for chain tasks and daily objectives alike.
struct TaskIconsScriptable {
    static Own<TaskIconsScriptable> layOut(bool secondWorld); // Each world has its own energy.

    InspectorStorage<TaskSpecialization, TaskVisual> dailyObjectivesTaskIcons;

    TaskVisual getVisual(TaskSpecialization actionType) const { return dailyObjectivesTaskIcons.get(actionType); }
};

}
