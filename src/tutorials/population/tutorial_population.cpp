/*
 * A lesson of a single step that shows one message, offered only once the zone FogZone3ID is no
 * longer locked.
 */
#include "tutorials/population/tutorial_population.h"

#include "board/game/merge_game_runner.h"
#include "board/rules/controllers_extensions.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_Population::tutorialId()
{
    return TutorialManager::Instance().TutorialPopulation;
}

bool Tutorial_Population::checkConditions()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    // The runner is tested first because the zone check dereferences it. Without an active scene
    // the lesson isn't offered.
    return runner && !ControllersExtensions::isLockedZone(*runner, FogZone3ID);
}

Task<> Tutorial_Population::performStepAction(int)
{
    showNextMessage(PopulationMessages::OnPopulationClick);
    co_return;
}

}
