/*
 * Shows the dialogs of one placement in the active scene, awaiting one before it starts the next.
 */
#include "catalogue/tasks/task_dialog_viewer.h"

#include "popups/dialogs/dialog_viewer_scene_extensions.h"
#include "shell/scenes/game_scene.h"

namespace quarrytide {

Task<> TaskDialogViewer::showTaskDialogs(Own<ITaskInfo> taskInfo, TaskDialogPlacement placement)
{
    const auto scene = GameScene::activeScene();
    if (!scene) co_return;
    const auto stage = as<IDialogViewerScene>(scene);
    if (!stage) co_return logError("Dialogs are not supported on scene " + scene->sceneName());
    // Other code can run during the co_await, so stage is tested again for each dialog.
    for (const TaskDialog& dialog : taskInfo->taskDialogs)
        if (dialog.placement == placement && stage)
            co_await DialogViewerSceneExtensions::showDialog(stage, dialog.dialogId);
}

}
