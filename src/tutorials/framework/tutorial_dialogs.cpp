/*
 * Finds the dialog viewer once, in the scene that is active at init. Without one, init logs an
 * error, and each later request completes at once with false.
 */
#include "tutorials/framework/tutorial_dialogs.h"

#include "engine/scene/scene_object.h"
#include "popups/dialogs/dialog_viewer_scene_extensions.h"
#include "shell/scenes/game_scene.h"
#include "world/composition/i_dialog_viewer_scene.h"

namespace quarrytide {

void TutorialDialogs::init(Ref<ITutorial>)
{
    const auto scene = GameScene::activeScene();
    _viewer = as<IDialogViewerScene>(scene);
    if (!_viewer) logError("Dialogs are not supported on scene " + scene->object()->name());
}

Task<bool> TutorialDialogs::showDialogByID(std::string dialogID)
{
    return _viewer ? DialogViewerSceneExtensions::showDialog(_viewer, std::move(dialogID)) : finishedTask(false);
}

}
