#pragma once

#include "engine/core/task.h"
#include "world/composition/i_dialog_viewer_scene.h"

namespace quarrytide {

struct SerDialog;

// The one way to play a story dialog. The answer is true when it has ended or was skipped. It is false at once for an
// unknown id and while another dialog runs, and a frame after the scene has gone down with the dialog.
struct DialogViewerSceneExtensions {
    static Task<bool> showDialog(Ref<IDialogViewerScene> scene, Own<SerDialog> dialog);
    static Task<bool> showDialog(Ref<IDialogViewerScene> scene, std::string dialogId);
    static Task<bool> showDialog(Ref<MainDialogViewer> dialogViewer, Own<SerDialog> dialog);
    static Task<bool> showDialog(Ref<MainDialogViewer> dialogViewer, std::string dialogId);
};

}
