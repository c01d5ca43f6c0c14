/*
 * Plays a dialog in a viewer and turns the viewer's callback into a task that can be awaited. The
 * overloads all lead to the one that takes a viewer and a dialog; the others first get the viewer
 * from the scene or look the dialog up by its id.
 */
#include "popups/dialogs/dialog_viewer_scene_extensions.h"

#include "engine/core/waits.h"
#include "popups/dialogs/main_dialog_viewer.h"
#include "popups/dialogs/ser_all_dialogs.h"
#include "popups/dialogs/ser_dialog_holder.h"

namespace quarrytide {

Task<bool> DialogViewerSceneExtensions::showDialog(Ref<IDialogViewerScene> scene, Own<SerDialog> dialog)
{
    return showDialog(scene->dialogViewer(), std::move(dialog));
}

Task<bool> DialogViewerSceneExtensions::showDialog(Ref<IDialogViewerScene> scene, std::string dialogId)
{
    return showDialog(scene->dialogViewer(), std::move(dialogId));
}

Task<bool> DialogViewerSceneExtensions::showDialog(Ref<MainDialogViewer> dialogViewer, Own<SerDialog> dialog)
{
    // This is read before startDialog, since a dialog that has just started could read as running
    // too.
    const bool isRefused = dialogViewer->isRunning();
    const Completion<bool> ended;
    // The copy in the lambda ends the wait below when the viewer calls back.
    dialogViewer->startDialog(dialog, [ended](bool success) { ended.set(success); });
    if (co_await ended) co_return true;
    if (!isRefused) co_await nextFrame(); // While the scene is being destroyed it still reads as present.
    co_return false;
}

Task<bool> DialogViewerSceneExtensions::showDialog(Ref<MainDialogViewer> dialogViewer, std::string dialogId)
{
    const auto& story = SerDialogHolder::dialogs();
    if (const auto dialog = story ? story->getDialog(dialogId) : nullptr) return showDialog(dialogViewer, dialog);
    logError("[DialogViewer] dialog is missing " + dialogId);
    return finishedTask(false);
}

}
