/*
 * Has the player collect a cocktail in each of its two steps. Both steps run the same code through
 * collectOne(), which asks for the cell anew each time.
 */
#include "tutorials/population/tutorial_population_second_arrows.h"

#include "board/game/merge_mechanics.h"
#include "board/model/merge_cell.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"

namespace quarrytide {

Tutorial_PopulationSecondArrows::Tutorial_PopulationSecondArrows()
    : GuidedCollection(tutorialId())
{
}

Own<TutorialProgress> Tutorial_PopulationSecondArrows::tutorialId()
{
    return TutorialManager::Instance().Tutorial_PopulationSecondArrows;
}

Task<> Tutorial_PopulationSecondArrows::collectCocktail()
{
    return collectOne([this] {
        const auto cocktails = mergeMap().mergeMechanics().getCellsOccupiedByGroup(COCKTAIL_GROUP);
        // Calling front() on an empty list is undefined, so null is answered instead, and
        // collect() then cancels the lesson.
        return cocktails.empty() ? nullptr : cocktails.front();
    });
}

}
