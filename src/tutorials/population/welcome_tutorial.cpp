/*
 * Supplies the parts of a welcome lesson that deal with the story and the fog sign. hideSign()
 * puts the sign away early, and pointAtSign() brings it back when the player is to use it.
 */
#include "tutorials/population/welcome_tutorial.h"

#include "services/analytics/first_session_event.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_dialogs.h"
#include "world/board_view/cloud_info_widget.h"
#include "world/board_view/fog_destruction_pointer.h"

namespace quarrytide {

Task<> WelcomeTutorial::showDialog(std::string dialogID)
{
    co_await inStep(dialogs().showDialogByID(dialogID));
    moveToNextStep();
}

void WelcomeTutorial::hideSign(const std::string& zoneId)
{
    const auto sign = mergeMap().getCloudInfoWidget(zoneId);
    if (!sign) return;
    sign->hideInfo();
    // The end restores the sign only if it is still hidden, so a sign that pointAtSign() has shown
    // is left alone.
    mergeMap().undoAtEnd(context(), [sign] {
        if (sign && sign->hidden) sign->showInfo();
    });
}

Task<> WelcomeTutorial::pointAtSign(Ref<CloudInfoWidget> sign, Vector3 cameraPoint)
{
    // Needs an earlier blockGame(), which creates the context that is emptied here.
    showPopulation();
    showMask(false);
    sign->showInfo();
    FirstSession::logFirstSessionStep(FirstSessionEvent::level_up_2);
    common().appendUIArrowToTarget(stepContext(), sign->fogDestructionPointer->object(), {100, 0, 0}, -90, 145);
    // Set up before the camera sets off, since the interface is already free and the player may
    // lift the fog during the move.
    const auto fogLifted = mergeMap().waitForMoveEnd(stepContext(), MoveType::CloudsCleared);
    co_await inStep(mergeMap().focusCameraOnPoint(cameraPoint));
    co_await inStep(fogLifted);
    FirstSession::logFirstSessionStep(FirstSessionEvent::open_zone_2);
}

}
