/*
 * Loads the story's dialogs as a loading task and keeps them in one place for the run.
 */
#include "popups/dialogs/ser_dialog_holder.h"

#include "data/json/json_resource.h"
#include "data/loading/loading_task_v2.h"
#include "engine/core/per_run.h"
#include "popups/dialogs/ser_all_dialogs.h"

namespace quarrytide {

Own<SerAllDialogs>& SerDialogHolder::dialogs()
{
    static PerRun<Own<SerAllDialogs>> loaded;
    return *loaded;
}

Own<ILoadingTaskV2> SerDialogHolder::getLoadingTask()
{
    return LoadingTaskV2::create(
        "SerDialogHolder::loadDialogs", [](Own<ILoadingTaskContext> context) { return loadDialogs(context); });
}

Task<> SerDialogHolder::loadDialogs(Own<ILoadingTaskContext> context)
{
    // A later call returns at once and keeps what is loaded. While the holder is still empty, a
    // call reads the file again.
    if (dialogs()) co_return;
    dialogs() = co_await JsonResource::readResourceFromFileMultiThreaded<SerAllDialogs>(
        "dialogs", [context](int percents) { context->setProgress(static_cast<float>(percents) / 100); });
}

}
