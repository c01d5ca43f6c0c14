/*
 * Holds the searches, camera flights and arrows that the lessons built on this class share.
 * Bringing a cell into view comes before pointing at it in the population helper, while for the
 * hero and the sources that is left to the caller. The helpers that return a bool leave advancing
 * to the caller; only pointAtPopulation moves the lesson on by itself.
 */
#include "tutorials/onboarding/tutorial_with_arrows.h"

#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "runtime/routes/routes_locker.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "world/composition/merge_world_scene_base.h"

#include <algorithm>

namespace quarrytide {

const MergeItem* TutorialWithArrows::mayor()
{
    return ItemListBuilder::getItem("mayor-hero", 1);
}

Own<MergeCell> TutorialWithArrows::findPopulationBuilding()
{
    const auto cells = mergeMap().mergeMechanics().getCellsOccupiedByGroup("population-buildings");
    // Null when the group occupies no cell, so callers must test the result.
    return cells.empty() ? nullptr : cells.front();
}

Task<> TutorialWithArrows::waitForOtherFlows()
{
    co_await inStep(mergeMap().scene->lockerRoutes->waitForUnblockPlanetList());
}

Task<bool> TutorialWithArrows::bringIntoView(Own<MergeCell> cell)
{
    const auto move = utilities().getGameMoveForContentInteraction(cell->coordinates);
    if (!move) {
        // The lesson is already being skipped when false is returned, so the caller should just
        // leave.
        skipForLackOfMove();
        co_return false;
    }
    // Other flows are waited for first, so that the camera flight does not start while they still
    // block the scene.
    co_await waitForOtherFlows();
    co_await inStep(mergeMap().focusCameraOnMove(move));
    co_return true;
}

Task<> TutorialWithArrows::pointAtPopulation(Own<MergeCell> cell)
{
    const auto isCollected = [cell] { return !cell->content(); };
    if (!co_await bringIntoView(cell)) co_return;
    // The content may be collected while the camera flies, so the cell is read again before an
    // arrow is attached.
    if (!isCollected())
        co_await inStep(mergeMap().itemArrow(cell, MoveType::CellConsumeContent, stepContext(),
            {.type = ArrowType::ItemAndPointer, .offset = ARROW_OFFSET, .condition = isCollected}));
    if (isCollected()) moveToNextStep();
}

Task<> TutorialWithArrows::pointAtHero(Own<MergeCell> cell)
{
    // No condition is given, so the arrow depends on the click alone, and the caller decides what
    // follows.
    co_await inStep(
        mergeMap().itemArrow(cell, MoveType::ClickedOrdersLogicItem, stepContext(), {.offset = ARROW_OFFSET}));
}

Task<bool> TutorialWithArrows::pointAtSources(std::vector<Source> sources)
{
    std::vector<TutorialMergeMap::Producer> producers;
    for (const auto& [level, point] : sources)
        producers.push_back({ItemListBuilder::getItem("wood-source-tutorial", level), point});
    co_await inStep(mergeMap().waitCellsProduceAndAttachArrow(stepContext(), producers, MoveType::CellProduceContent,
        MoveType::CellInitRemoving, ArrowType::ItemAndNearPointer, /* destroyArrowAfterMove */ false));
    // The arrows' end is no proof, so the board is searched again: with sources of levels 3 and 2,
    // one remaining level 2 source gives false.
    co_return std::ranges::none_of(producers, [this](const auto& producer) {
        return static_cast<bool>(utilities().findNearestCellWithItem(producer.point, producer.item));
    });
}

}
