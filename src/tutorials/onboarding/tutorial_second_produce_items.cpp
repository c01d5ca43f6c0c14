/*
 * Takes the player through four steps in the third zone: open it, clear two sources, open the
 * chests, then follow an arrow to the population building or the mayor. It can start only after
 * the orders lesson is finished. Each step waits for moves on the board and checks the result
 * before it advances, and a fourth zone that is already open finishes the lesson in its last step.
 * Finishing unblocks the cell clicks, starts the next lesson and logs the event.
 */
#include "tutorials/onboarding/tutorial_second_produce_items.h"

#include "board/game/merge_clouds_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/rules/controllers_extensions.h"
#include "engine/core/log.h"
#include "engine/core/waits.h"
#include "services/analytics/first_session_event.h"
#include "tutorials/board/merge_tutorial_utilities.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "tutorials/onboarding/tutorial_first_produce_items.h"
#include "world/board_view/cloud_info_widget.h"

namespace quarrytide {

Tutorial_SecondProduceItems::Tutorial_SecondProduceItems()
    : TutorialWithArrows(tutorialId())
{
}

Own<TutorialProgress> Tutorial_SecondProduceItems::tutorialId()
{
    return TutorialManager::Instance().TutorialSecondProduceItems;
}

bool Tutorial_SecondProduceItems::canStartTutorial()
{
    return isDue(*tutorialId()) && TutorialManager::Instance().TutorialOrders->isFinished();
}

void Tutorial_SecondProduceItems::onStart()
{
    // The check is borrowed from the first producing lesson, so a player who passed the old
    // tutorial finishes both by the same rule.
    if (Tutorial_FirstProduceItems::hasPassedOldTutorial()) finish();
}

Task<> Tutorial_SecondProduceItems::performStepAction(int step)
{
    // clang-format off
    switch (step) {
    case 0: return waitForZoneOpen();
    case 1: return waitForSourceProduced();
    case 2: return waitForChestOpened();
    default: return lastPlayerStep();
    }
    // clang-format on
}

void Tutorial_SecondProduceItems::onTutorialFinished()
{
    mergeMap().clearBlockClickOnCell();
    startNextTutorial();
    FirstSession::logFirstSessionStep(FirstSessionEvent::open_first_chest);
}

Task<> Tutorial_SecondProduceItems::waitForZoneOpen()
{
    if (mergeMap().cloudsLogic().isZoneCleared(FogZone3ID)) co_return skip();
    const auto sign = mergeMap().getCloudInfoWidget(FogZone3ID);
    // Without a sign there is nothing to show or wait for, and the step returns without advancing.
    if (!sign) co_return;
    sign->showInfo();
    co_await inStep(mergeMap().waitForMoveEnd(stepContext(), MoveType::CloudsCleared));
    FirstSession::logFirstSessionStep(FirstSessionEvent::open_zone_3);
    moveToNextStep();
}

Task<> Tutorial_SecondProduceItems::waitForSourceProduced()
{
    // False means that at least one of the two sources is still on the board; then neither event
    // is logged and the step stays.
    if (!co_await pointAtSources({{3, source1}, {2, source2}})) co_return;
    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_2);
    FirstSession::logFirstSessionStep(FirstSessionEvent::destroy_source_lvl_3);
    moveToNextStep();
}

Task<> Tutorial_SecondProduceItems::waitForChestOpened()
{
    const MergeItem* chest = ItemListBuilder::getItem("wood-chest", 0);
    // The count is taken once and limits the passes: with three chests there are at most three,
    // each looking for the chest now nearest to the first source.
    const int chests = utilities().findItemsCountOfNearestCells(chest);
    for (int pass = 0; pass < chests; ++pass) {
        const auto cell = utilities().findNearestCellWithItem(source1, chest);
        if (!cell) continue;
        // The camera moves only in the first pass; later arrows appear without a new flight.
        if (pass == 0 && !co_await bringIntoView(cell)) co_return;
        if (!cell->content()) continue; // The player was quicker than the camera.
        co_await inStep(
            mergeMap().itemArrow(cell, MoveType::ChestOpened, stepContext(), {.type = ArrowType::ItemWithoutPointer}));
        co_await inStep(realDelay(500));
    }
    // Chests may have been missed or added during the passes, so a fresh count decides, and one
    // chest left keeps the step from advancing.
    if (utilities().findItemsCountOfNearestCells(chest) == 0) moveToNextStep();
}

Task<> Tutorial_SecondProduceItems::lastPlayerStep()
{
    if (!ControllersExtensions::isLockedZone(gameRunner(), FogZone4ID)) co_return finish();
    const auto building = findPopulationBuilding();
    // The building is preferred, and the mayor is the fallback when no cell of the building group
    // exists.
    co_await (building ? pointAtPopulation(building) : lastPlayerHeroStep());
}

// The mayor stays on his cell, so the lesson usually rests here. A later start finds the next zone open and ends it.
Task<> Tutorial_SecondProduceItems::lastPlayerHeroStep()
{
    const auto cell = utilities().findNearestCellWithItem(source1, mayor());
    // A missing mayor is logged and the lesson skipped, since the arrow would have no target.
    if (!cell) {
        logError("No hero cell was found!");
        co_return skip();
    }
    if (!co_await bringIntoView(cell)) co_return;
    co_await pointAtHero(cell);
    if (!cell->content()) moveToNextStep();
}

}
