/*
 * Sets up a tutorial that holds the board, the camera and the HUD, dims the screen and lets a tap
 * on the dimmed area skip it.
 */
#include "tutorials/framework/message_tutorial.h"

#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/widgets/mask_overlay.h"

namespace quarrytide {

void MessageTutorial::onStart()
{
    holdScene();
    dimScreen(context());
    // This has to follow dimScreen(), because appendSkipLogic() does nothing as long as there is
    // no mask.
    common().appendSkipLogic(context(), [this] { skip(); });
}

Ref<BlockGUI> MessageTutorial::holdScene()
{
    mergeMap().deactivateAllCells(context());
    const auto blocker = mergeMap().blockSceneKeepMap(context(), /* hideMainUI */ false);
    mergeMap().blockCameraMovement(context());
    appendMessages();
    return blocker;
}

SignalVoid MessageTutorial::dimScreen(Ref<ISubjectContext> until)
{
    const auto mask = common().getUIMask(until);
    mask->mode = MaskingMode::SolidMask;
    return mask->signalOnClick;
}

}
