/*
 * Plays a two-step lesson: a forced merge of five equal items near a fixed point, then a closing
 * message over a solid mask. The start check needs an active runner, an open fourth zone and a
 * start cell that is not ignored. The first step moves on only after its merge succeeds, and the
 * mask it requests with the lesson's context outlasts it.
 */
#include "tutorials/onboarding/tutorial_merge_x5.h"

#include "board/game/merge_game_runner.h"
#include "board/model/items_list.h"
#include "board/rules/controllers_extensions.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_MergeX5::tutorialId()
{
    return TutorialManager::Instance().TutorialMergeX5;
}

bool Tutorial_MergeX5::canStartTutorial()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && isDue(*tutorialId()) && !ControllersExtensions::isLockedZone(*runner, FogZone4ID)
        && !cellIsIgnored();
}

Tutorial_MergeX5::Tutorial_MergeX5(bool onGameStart)
    : TutorialBase(tutorialId())
    , onGameStart(onGameStart)
{
}

void Tutorial_MergeX5::onStart()
{
    // Either of the old steps, 19 or 20, is enough to finish here, before messages are added or
    // the scene is taken over.
    if (TutorialManager::Instance().isPassedOldTutorial(oldTutorialId, oldTutorialStep)) return finish();
    appendMessages();
    takeOverScene();
}

Task<> Tutorial_MergeX5::secureMergeX5()
{
    const auto move =
        utilities().getGameMove(initialPoint, ItemListBuilder::getItem("chicken-animal-factory", 0), 5, nullptr, false);
    if (!move) co_return skipForLackOfMove();
    // When a player's move triggered the lesson, 1500 ms pass first; at game start this wait is
    // dropped.
    if (!onGameStart) co_await inStep(delay(PAUSE_AFTER_MOVE));

    showNextMessage(MergeX5Messages::Initial);
    mergeMap().getMaskOverlay(context()); // The mask stays for the next step.
    mergeMap().secureMerge(move, stepContext(), MASK_SIZE);
    if (!co_await focusAndWaitForMerge(*move, CAMERA_OFFSET)) co_return;

    FirstSession::logFirstSessionStep(FirstSessionEvent::merge_x5);
    moveToNextStep();
}

Task<> Tutorial_MergeX5::showGeneralInfo()
{
    const auto mask = common().getUIMask(stepContext());
    mask->mode = MaskingMode::SolidMask;
    // The step never calls moveToNextStep; it hands the mask's click signal to the message
    // instead.
    showNextMessage(MergeX5Messages::GeneralInfo, true, mask->signalOnClick);
    co_return;
}

}
