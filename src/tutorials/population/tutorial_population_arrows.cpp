/*
 * Has the player collect one item of GROUP, the one with the highest level. The start check wants
 * exactly LEVEL, while onStart() ends a lesson that has come too late. The step itself is left to
 * collectOne(), which only needs to be told which cell to light.
 */
#include "tutorials/population/tutorial_population_arrows.h"

#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/rules/controllers_extensions.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Tutorial_PopulationArrows::Tutorial_PopulationArrows()
    : GuidedCollection(tutorialId())
{
}

Own<TutorialProgress> Tutorial_PopulationArrows::tutorialId()
{
    return TutorialManager::Instance().Tutorial_PopulationArrows;
}

bool Tutorial_PopulationArrows::populationItemOnMap()
{
    // The order matters: isGroupOnMap() is false without a runner, so the pointer is dereferenced
    // only after one was found.
    return isGroupOnMap(GROUP) && MergeWorldSceneBase::getGameRunnerFromActiveScene()->currentPlayerLevel() == LEVEL;
}

void Tutorial_PopulationArrows::onStart()
{
    // Past LEVEL, or with the zone already open, there is nothing left to teach.
    if (gameRunner().currentPlayerLevel() > LEVEL || !ControllersExtensions::isLockedZone(gameRunner(), FogZone5ID))
        finish();
}

Task<> Tutorial_PopulationArrows::collectPopulation()
{
    return collectOne([this] {
        Own<MergeCell> largest;
        // With >= the last of equals wins: levels 2, 3, 3 give the second 3. An empty group leaves
        // null, on which collect() cancels.
        for (const auto& cell : mergeMap().mergeMechanics().getCellsOccupiedByGroup(GROUP))
            if (!largest || cell->content()->item->level >= largest->content()->item->level) largest = cell;
        return largest;
    });
}

}
