#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class ILoadingTaskContext;
class ILoadingTaskV2;
struct SerAllDialogs;

// Holds the story. It is read once in a run, before the worlds are built, because their task lists check its ids.
struct SerDialogHolder {
    static Own<SerAllDialogs>& dialogs(); // None before the loading, and when the file is missing.

    static Own<ILoadingTaskV2> getLoadingTask();
    static Task<> loadDialogs(Own<ILoadingTaskContext> context);
};

}
