#include "tutorials/features/tutorial_animal_factory.h"

#include "backend/records/pending_action_mode.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"
#include "board/rules/merge_rules.h"
#include "features/work/item_timer.h"
#include "popups/item_help/factory_item_info_pop_up.h"
#include "tutorials/board/tutorial_merge_map.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

Own<TutorialProgress> Tutorial_AnimalFactory::tutorialId()
{
    return TutorialManager::Instance().TutorialAnimalFactory;
}

const MergeItem* Tutorial_AnimalFactory::item()
{
    return ItemListBuilder::getItem("chicken-animal-factory", 6);
}

bool Tutorial_AnimalFactory::chickenFactoryConstructed()
{
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    return runner && standsOnBoard(*runner, item(), &hasBatch);
}

// A factory that was emptied holds nothing until it has rested.
bool Tutorial_AnimalFactory::hasBatch(const Cell& cell)
{
    const auto& factory = cell->content();
    return MergeRules::isBuildingConstructed(factory) && !ItemTimer::runs(*factory) && factory->remainingItems > 0;
}

Task<> Tutorial_AnimalFactory::performStepAction(int step)
{
    if (step == 0) return secureClickOnChickenFactory();
    return step == 1 ? showFactoryInfo() : itemAndPopUpArrows(MoveType::CellProduceContent);
}

// The pop-up stays open, and the next step waits behind it.
Task<> Tutorial_AnimalFactory::showFactoryInfo()
{
    FactoryItemInfoPopUp::createPopUp(mergeMap().scene, item()->groupId, [self = Ref(this)](Ref<FactoryItemInfoPopUp>) {
        if (self) self->moveToNextStep();
    });
    co_return;
}

Task<> Tutorial_AnimalFactory::itemAndPopUpArrows(MoveType moveType)
{
    MergeMechanics& mechanics = mergeMap().mergeMechanics();
    mergeMap().allowPointersFor(stepContext(), SpecialItemType::AnimalFactory);
    mechanics.updateActiveTable(PendingActionMode::SaveAndNotifyImmediately);

    const Cell cell = findBuilding(item());
    const auto move = enforceClick(cell);
    if (!move) co_return;
    if (!hasBatch(cell)) co_return cancel(); // It would count as learnt otherwise, and it comes again.
    // On a full board nothing can be produced, and the player could make no room while the tutorial runs.
    if (!mechanics.findNearestFreeCell(cell->coordinates, {})) co_return skip();

    activateBuilding(cell);
    const auto isEmptied = [factory = cell->content()] { return factory->remainingItems == 0; };
    const auto produced = mergeMap().itemArrow(
        cell, moveType, stepContext(), {.type = ArrowType::ItemAndPointer, .condition = isEmptied});
    co_await inStep(mergeMap().focusCameraOnMove(move, CAMERA_OFFSET)); // A resumed run looks somewhere else.
    co_await inStep(produced);
    moveToNextStep();
}

}
