#include "tutorials/population/tutorial_population.h"

#include "board/game/merge_game_runner.h"
#include "board/rules/controllers_extensions.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/widgets/mask_overlay.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_Population::tutorialId()
{
    return TutorialManager::Instance().TutorialPopulation;
}

bool Tutorial_Population::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && !ControllersExtensions::isLockedZone(*runner, FogZone3ID);
}

void Tutorial_Population::onStart()
{
    mergeMap().deactivateAllCells(context());
    mergeMap().blockSceneKeepMap(context(), /* hideMainUI */ false);
    mergeMap().blockCameraMovement(context());
    appendMessages();
    common().getUIMask(context())->mode = MaskingMode::SolidMask;
    common().appendSkipLogic(context(), [this] { skip(); });
}

Task<> Tutorial_Population::performStepAction(int)
{
    showNextMessage(PopulationMessages::OnPopulationClick);
    co_return;
}

}
