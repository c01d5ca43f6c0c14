/*
 * Presents the building site in two steps: the first finds it, flies the camera there and
 * activates it, the second only shows text. It shares its target with Tutorial_Factory, so both
 * speak of the same building.
 */
#include "tutorials/spare/tutorial_factory_building.h"

#include "board/game/merge_game_runner.h"
#include "board/model/merge_cell.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/spare/tutorial_factory.h"
#include "world/board_view/table_content_renderer.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_FactoryBuilding::tutorialId()
{
    return TutorialManager::Instance().TutorialFactoryBuilding;
}

bool Tutorial_FactoryBuilding::canStartTutorial(MergeGameRunner& gameRunner)
{
    const auto isFree = [](const Cell& cell) { return cell->content()->blockingLayers == BlockingLayerType::None; };
    return isDue(*tutorialId()) && standsOnBoard(gameRunner, Tutorial_Factory::targetFactory(), isFree);
}

Task<> Tutorial_FactoryBuilding::performStepAction(int step)
{
    if (step > 0) co_return showNextMessage(FactoryPlatformMessages::BuildingInfo);

    const Cell cell = findBuilding(Tutorial_Factory::targetFactory());
    // The site was there when the start was checked, but the step searches again and must cope
    // with finding none.
    if (!cell) co_return skipForLackOfMove();
    mergeMap().showMaskForClick(context(), cell, {12, 12});
    // The flight is awaited, so the building becomes active only once it is in view.
    co_await inStep(mergeMap().focusCameraOnPoint(gameRunner().tableRenderer()->getCellIsoPosition(cell->coordinates)));
    activateBuilding(cell);
    showNextMessage(FactoryPlatformMessages::CheckoutPlatform);
}

}
