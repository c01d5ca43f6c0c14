/*
 * Turns a tap, or the removal of an obstacle, into items on the board. Workers and energy only
 * decide whether a batch is there; the items themselves come from produceItemsToNearestCell(),
 * which draws them one by one through an ItemsProducer. finishRun() then settles the counters and,
 * when needed, removes, replaces or downgrades the producer. The content's remainingItems and
 * remainingProductionLimit carry the progress between taps, so a run that stops on a full board
 * goes on where it stopped.
 */
#include "board/game/merge_production_logic.h"

#include "board/controllers/i_workers_controller.h"
#include "board/electors/i_electors_controller.h"
#include "board/game/content_of.h"
#include "board/game/items_producer.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_orders_logic.h"
#include "board/game/merge_removing_logic.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/view/i_rendering_api.h"
#include "popups/contents/open_chest_route.h"
#include "shell/scenes/game_scene.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/board_view/table_content_renderer.h"
#include "world/feedback/merge_animations_logic.h"
#include "world/feedback/merge_vibrations.h"
#include "world/iso/merge_user_input.h"

#include <algorithm>

namespace quarrytide {

namespace {

bool isSourceOrMine(const MergeItem& item)
{
    return item.specialItemType == SpecialItemType::Source || item.specialItemType == SpecialItemType::SourceMine;
}

// True for the last item of the last phase, when both counters stand at 1. finishRun() and
// createFollower() rely on it to recognise a source that is about to give way to its final item.
bool isAtVeryLastItem(const MergeCellContent& content)
{
    return content.remainingItems == 1 && content.remainingProductionLimit == 1;
}

// A chest counts the sets that are left, and pays them from the last to the first.
const MergeProducedItems& currentSetOf(const MergeCellContent& chest)
{
    // With three sets left the index is 2, then 1, then 0. The limit must be at least 1, since 0
    // would lie outside the list.
    return chest.item->producedItemsSets->producedSets.at(static_cast<size_t>(chest.remainingProductionLimit - 1));
}

int amountOfCurrentSet(const MergeCellContent& chest)
{
    return currentSetOf(chest).dropQuantities.getDropAmount(chest.id, chest.remainingProductionLimit - 1);
}

bool produceRemainingItems(ItemsProducer& producer, const ItemsProducer::ItemSource& draw)
{
    // The count is read once, so items that are added to the counter during the run do not prolong
    // it. What was placed before a failure stays on the board. With nothing left the answer is
    // true, which lets a chest pass on to its next set.
    for (int count = producer.remainingItems(); count > 0; --count)
        if (!producer.tryProduceToNearest(draw)) return false;
    return true;
}

}

IElectorsController& MergeProductionLogic::electorsController() const
{
    return *gameRunner->getController<IElectorsController>();
}

// ---- Requests -----------------------------------------------------------------------------------------------------

bool MergeProductionLogic::produceItemsOnClick(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    // Content that is ready for removing and in its last phase pays out directly, so this test has
    // to come before those for workers and energy.
    if (MergeRules::isReadyForRemoving(content) && MergeRules::isLastPhase(content))
        return produceItemsToNearestCell(cell);
    if (MergeRules::isWorkerItem(content->item)) return tryToProduceUsingWorkers(cell);
    if (MergeRules::isEnergyItem(content->item)) return tryToProduceUsingEnergy(cell);
    return produceItemsToNearestCell(cell);
}

// The first tap has the batch filled, if a worker is free for that. A later one pays the batch out.
bool MergeProductionLogic::tryToProduceUsingWorkers(const Own<MergeCell>& cell)
{
    const auto content = contentOf(cell);
    if (content->item->produceOnDeath) return false;
    const auto workers = gameRunner->getController<IWorkersController>();

    if (MergeRules::hasItemsToRemain(content)) {
        // On failure the worker is not released, and the rest of the batch waits for another tap.
        if (!produceItemsToNearestCell(cell)) return false;
        workers->releaseWorker(content, content->item->productionBatchRespawn, gameRunner->currentTableId());
        animationsLogic().playAllIdleAnimations(content);
        return true;
    }
    if (workers->hasAvailableWorkers()) {
        // The tag is set before the item is charged and the move reported, so both find the worker
        // already assigned.
        content->tag = MergeCellContentTag::WorkerAssigned;
        mergeMechanics().chargeItem(cell);
        mergeMechanics().onMoveMade(MergeMoveResult::createForCell(MoveType::WorkerAssigned, cell));
    }
    animationsLogic().playAllIdleAnimations(content);
    // Assigning a worker also ends here, because no item has been produced yet.
    return false;
}

bool MergeProductionLogic::tryToProduceUsingEnergy(const Own<MergeCell>& cell)
{
    // The item is charged only when no batch is waiting. If the board is full after that, the
    // batch stays, and the next tap pays it out without charging again.
    const bool hasBatch = MergeRules::hasItemsToRemain(contentOf(cell)) || mergeMechanics().chargeItem(cell);
    return hasBatch && produceItemsToNearestCell(cell);
}

void MergeProductionLogic::produceItemsOnEmptySpace(const Own<MergeCell>& cell)
{
    using enum MergeProducedByInteraction;
    if (MergeRules::canProduceItems(cell->content()) != EmptySpace) return;
    if (mergeRules().canProduceFromContent(cell) != EmptySpace) return;
    // Each neighbour is tested when its turn comes, so one that an earlier run has filled does not
    // cause another run.
    for (const auto& neighbour : table().getDiagonalNeighbours(cell->coordinates))
        if (!neighbour->content()) produceItemsToNearestCell(cell);
}

bool MergeProductionLogic::produceOnRemoving(Own<MergeCell> cell)
{
    // The item is remembered before the run, because afterwards the cell may be empty or hold
    // something else.
    const MergeItem* obstacle = cell->content()->item;
    const bool hasProduced = produceItemsToNearestCell(cell);

    // A follower may already stand in the cell, so the obstacle also counts as gone when a
    // different item is found there.
    const bool isGone = !cell->content() || !cell->content()->item->Equals(obstacle);
    const bool isClearedSource = isGone && obstacle->specialItemType == SpecialItemType::Source;
    const MoveType success = isClearedSource ? MoveType::SourceCleared : MoveType::CellDeleteContent;
    // The move is reported in either case. A failed attempt gets its own type, so listeners can
    // tell it from a removal.
    mergeMechanics().onMoveMade(
        MergeMoveResult::createForCell(hasProduced ? success : MoveType::CellTryProduceContent, cell, obstacle));
    if (hasProduced) gameRunner->refreshTutorials(MergeMoveResult::createForCell(MoveType::CellProduceContent, cell));
    return hasProduced;
}

bool MergeProductionLogic::openChestPopUp(const Own<MergeCell>& cell)
{
    const auto chest = contentOf(cell);
    if (!MergeRules::isChest(chest) || MergeRules::isBlockedContent(chest) || chest->isOnAnimation.value())
        return false;
    // The runner and the chest are captured by value, since a planned route can start long after
    // this method has returned.
    const auto route = [runner = gameRunner, chest] {
        return OpenChestRoute::startRouteAsync(runner, runner->getCellContentRenderer(chest));
    };
    // The tutorial holds the scene's queue of routes, so a planned route would wait for ever.
    if (TutorialManager::Instance().TutorialHowToPlay->isActive())
        forget(route());
    else
        GameScene::activeScene()->planRouteIfNotScheduled("OpenChestPopUp", gameRunner->gameRunnerContext, route);
    MergeVibrations::playVibration(MergeVibrationType::OnChestClick);
    return true;
}

// ---- One run of a producer ----------------------------------------------------------------------------------------

bool MergeProductionLogic::produceItemsToNearestCell(Own<MergeCell> cell)
{
    const auto content = contentOf(cell);
    const bool hasSets = MergeRules::containsProducedSets(content);
    // A chest with sets is let through even with no remaining items, because its current set may
    // be paid while others are left.
    if (!hasSets && (!content || content->remainingItems == 0)) return false;

    ItemsProducer producer(*gameRunner, cell, preferredGeneratedItem);
    const RunResult result = hasSets ? produceSets(producer) : produceBatch(producer);
    // The producer gets a copy of the wish for a certain item. If it comes back empty the wish is
    // spent, and a later run must not use it again. Otherwise it is kept for the next run.
    if (!producer.preferredGeneratedItem) preferredGeneratedItem = nullptr;
    // A stopped run is settled as well, because it may have placed some of its items.
    finishRun(producer, result);

    // A last item that waits for room counts as success, since finishRun() has already dealt with
    // it.
    if (result != RunResult::Stopped) return true;
    showNoSpace(content);
    return false;
}

MergeProductionLogic::RunResult MergeProductionLogic::produceSets(ItemsProducer& producer)
{
    MergeCellContent& chest = *producer.originalContent;
    // A chest may have been saved when its kind had more sets.
    const int setCount = static_cast<int>(chest.item->producedItemsSets->producedSets.size());
    // A saved count of 5 becomes 3 when the kind now has three sets. Otherwise currentSetOf()
    // would reach past the end.
    chest.remainingProductionLimit = std::min(chest.remainingProductionLimit, setCount);

    // With two sets, the one at index 1 is paid first, the limit drops to 1, and remainingItems is
    // filled for the set at index 0. After that the limit is 0 and the loop ends.
    while (chest.remainingProductionLimit > 0) {
        producer.initialItemsQuantity = amountOfCurrentSet(chest);
        if (!produceRemainingItems(producer, [this](const ItemsProducer& run) { return getNextForSet(run); }))
            return RunResult::Stopped;
        // The limit drops only after a whole set is paid, so a stopped chest goes on in the same
        // set. Nothing is refilled after the last one, as no index is left for it.
        if (--chest.remainingProductionLimit > 0) chest.remainingItems = amountOfCurrentSet(chest);
    }
    return RunResult::Done;
}

MergeProductionLogic::RunResult MergeProductionLogic::produceBatch(ItemsProducer& producer)
{
    const MergeItem& item = *producer.originalContent->item;
    // This is the size of the full batch, from which getNext() works out how far the batch has
    // come.
    producer.initialItemsQuantity = item.productionLimit > 0 ? item.productionLimit : item.productionItemsInBatch;
    if (produceRemainingItems(producer, [this](const ItemsProducer& run) { return getNext(run); }))
        return RunResult::Done;

    // If the producer could still produce after the failure, a free cell was all it lacked. A
    // source or mine at its very last item is then not stuck, because it can make room by giving
    // up its own cell.
    const bool lacksOnlyRoom = producer.canProduceNow();
    const bool lastItemWaits = lacksOnlyRoom && isSourceOrMine(item) && isAtVeryLastItem(*producer.originalContent);
    return lastItemWaits ? RunResult::LastItemWaits : RunResult::Stopped;
}

void MergeProductionLogic::finishRun(ItemsProducer& producer, RunResult result)
{
    MergeCellContent& content = *producer.originalContent;
    const MergeItem& item = *content.item;
    const bool lastItemWaits = result == RunResult::LastItemWaits;
    const bool isBatchOver = content.remainingItems < 1 || lastItemWaits;
    // The limit counts batches here, so it drops once at the end of a batch and not for each item.
    // A last item that still waits counts as the end too.
    if (item.removingPhase && isBatchOver) --content.remainingProductionLimit;

    const bool canRunOut = item.productionLimit > 0 && item.specialItemType != SpecialItemType::CommunityBuildings;
    // For a waiting last item both counters begin at 1. The limit has just dropped to 0, which
    // opens this branch, and is put back to 1, so that isAtVeryLastItem() holds again when
    // createFollower() asks.
    if (canRunOut && isBatchOver && content.remainingProductionLimit <= 0) {
        // The item that follows these is drawn from their last phase.
        if (lastItemWaits || item.specialItemType == SpecialItemType::SourceMine) content.remainingProductionLimit = 1;
        destroyItem(producer);
    }
    if (item.productionMode == ProductionMode::DowngradeProduction) downgradeItem(producer);

    // A waiting last item leaves the counter at 1, so its content skips this step.
    if (content.remainingItems < 1) markBatchAsUsedUp(producer);
    if (producer.createdConsumable) mergeMechanics().updateActiveTable();
    animationsLogic().onItemsProducedFromCell(producer.producerCell);
}

// The content's id seeds its draws, so with a new one the next batch differs from this one.
void MergeProductionLogic::markBatchAsUsedUp(const ItemsProducer& producer)
{
    const auto& content = producer.originalContent;
    // The time is cleared before the cell update, because that update can make a hero begin its
    // rest and set a new time, which must not be wiped.
    content->lastItemRespawn = BackendTime::Unknown;
    gameRunner->triggerFeatureOnCellUpdated(producer.producerCell);

    // The id is copied first, since updateContentId() changes it on this same content and the
    // records below are still found under the old one.
    const Guid oldId = content->id;
    gameRunner->tableRenderer()->updateContentId(content);
    if (content->item->specialItemType == SpecialItemType::AnimalFactory)
        gameRunner->mergeOrdersLogic->updateAnimalFactory(oldId, content);
    if (MergeRules::hasOrdersLogic(content)) gameRunner->mergeOrdersLogic->updateHero(oldId, content);
}

void MergeProductionLogic::showNoSpace(const Own<MergeCellContent>& producer) const
{
    // A community building that is still being built gets no message about missing space.
    if (MergeRules::isCommunityBuilding(producer) && !MergeRules::isBuildingConstructed(producer)) return;
    gameRunner->renderingApi()->showNotEnoughSpace(gameRunner->getCellContentRendererDepth(producer));
}

// ---- A producer that is used up -----------------------------------------------------------------------------------

void MergeProductionLogic::destroyItem(ItemsProducer& producer)
{
    const auto& content = producer.originalContent;
    const auto& ownCell = producer.producerCell;
    if (MergeRules::isChest(content)) {
        animationsLogic().destroyChest(content, ownCell->coordinates);
        gameRunner->refreshTutorials(MergeMoveResult::createForCell(MoveType::ChestOpened, ownCell));
    } else {
        animationsLogic().destroyContent(content, ownCell->coordinates);
    }

    // The follower is worked out while the producer is still in place, and put down only after
    // removal has freed the cell. That way canFit() can count the producer's own cell.
    const auto follower = createFollower(producer);
    mergeMechanics().removeContent(ownCell);
    if (!follower) return;

    const bool takesItsPlace = isSourceOrMine(*content->item) || content->item->createOnRemoveItem;
    // If the follower is too large for the old cell, it goes looking for another one, just like
    // one that has no claim to that cell.
    const auto cell = takesItsPlace && mergeMechanics().canFit(ownCell, follower->item->size)
        ? ownCell
        : findMostSuitableCell(follower->item, false);
    if (cell) producer.createDroppedItem(cell, follower);
}

// What a used-up producer leaves behind, or none.
Own<MergeCellContent> MergeProductionLogic::createFollower(ItemsProducer& producer) const
{
    const MergeCellContent& content = *producer.originalContent;
    const MergeItem& item = *content.item;
    NewMergeItem next;
    // A mine draws its follower each time, a source only at its very last item. A source that ends
    // otherwise falls through to the preserved content, even if it names an item to create on
    // removal.
    if (item.specialItemType == SpecialItemType::SourceMine || (isSourceOrMine(item) && isAtVeryLastItem(content)))
        next = getNext(producer);
    else if (item.createOnRemoveItem && !isSourceOrMine(item))
        next.item = ItemListBuilder::getItem(item.createOnRemoveItem->groupId, item.createOnRemoveItem->level);
    else
        return producer.preservedContent;

    // An empty draw or a dull item means that nothing is left behind.
    if (!next.item || MergeRules::isDullItem(next.item)) return {};
    const auto follower = MergeRules::createCellContent(next.item);
    // The post-processor works on the new content before it is placed, so the board does not show
    // it half prepared.
    if (next.postProcessor) next.postProcessor(*follower);
    return follower;
}

void MergeProductionLogic::downgradeItem(const ItemsProducer& producer)
{
    const auto lower = MergeRules::createCellContent(MergeRules::downgradeItem(producer.originalContent->item));
    // finishRun() may have destroyed the producer already, so the cell can be empty. The old item
    // goes before the search, which makes its own cell a candidate for the lower one.
    if (producer.producerCell->content()) mergeMechanics().destroyItem(producer.producerCell);
    const auto cell = mergeMechanics().findNearestFreeCell(producer.producerCell->coordinates, lower->item->size);
    if (!cell) return;
    mergeMechanics().putContent(cell, lower);
    animationsLogic().createMergeResult(cell, cell->coordinates);
}

// ---- What comes next ----------------------------------------------------------------------------------------------

NewMergeItem MergeProductionLogic::getNext(const ItemsProducer& producer) const
{
    const auto& content = producer.originalContent;
    const MergeItem* preferred = producer.preferredGeneratedItem;
    IElectorsController& electors = electorsController();
    // Sources and heroes keep their own rules for draws, so they branch off before the general
    // list is used.
    if (isSourceOrMine(*content->item)) return gameRunner->mergeRemovingLogic->getNext(content, preferred, electors);
    if (MergeRules::hasOrdersLogic(content)) return gameRunner->mergeOrdersLogic->getNext(content, preferred, electors);

    // The index counts upwards, unlike that of sets and rewards: in a batch of 5 with 5 left it is
    // 0, and with 2 left it is 3.
    const int index = producer.initialItemsQuantity - producer.remainingItems();
    return electors.resolve(content->item->producedItems->getNext(index, preferred, content->id), content->id, index);
}

NewMergeItem MergeProductionLogic::getNextForSet(const ItemsProducer& producer) const
{
    const MergeCellContent& chest = *producer.originalContent;
    // The draw goes through the set from its end: with three items left it takes index 2, then 1,
    // then 0.
    const NewMergeItem drawn =
        currentSetOf(chest).getNext(chest.remainingItems - 1, producer.preferredGeneratedItem, chest.id);
    return electorsController().resolve(drawn, chest.id, chest.remainingItems);
}

// Finds the rarest drop without producing anything or touching the counters. The item's own list
// comes first, and the data of the content's phase serves only when there is none. The result is
// null when neither offers a drop.
const MergeItem* MergeProductionLogic::getProductionItem(
    const Own<MergeCellContent>& content, const MergeItem* item) const
{
    if (item->producedItems) {
        const ItemRef rarest = item->producedItems->getRarestDrop(*content).first;
        return rarest ? electorsController().replaceElector(rarest) : rarest;
    }
    const PhaseData* phase = MergeRules::getCorrectPhaseData(content);
    if (!phase || !phase->producedItems) return nullptr;
    const auto [rarest, index] = phase->producedItems->getRarestDrop(*content);
    return rarest ? electorsController().resolve({rarest}, content->id, index).item : rarest;
}

// ---- Where it lands -----------------------------------------------------------------------------------------------

Own<MergeCell> MergeProductionLogic::findMostSuitableCell(const MergeItem* item, bool useInfinityDistance) const
{
    const MergeUserInput& input = *gameRunner->userInput;
    const Vector2 centre = input.getDragCoordinatesByCamPoint({0.5f, 0.5f}).dragPoint;
    const float zoom = input.getCurrentZoomLevel();
    // The reach grows with the square of the zoom level: a level twice as high allows four times
    // the distance.
    const float reach = zoom * zoom * zoomToFlyFraction;

    // A consumable of the top level merges with nothing, so it has no reason to seek its group.
    const bool seeksItsGroup =
        !MergeRules::isConsumableItem(item) || item->level != ItemListBuilder::getGroup(item->groupId)->getMaxLevel();
    auto relatives = seeksItsGroup ? mergeMechanics().getCellsOccupiedByGroup(item->groupId) : MergeMechanics::Cells();
    std::erase_if(relatives, [&](const Own<MergeCell>& cell) {
        // The infinite distance lifts only the limit on reach. Blocked cells are dropped in either
        // case.
        const bool isTooFar = !useInfinityDistance && (Vector2(cell->coordinates) - centre).length() > reach;
        return isTooFar || mergeRules().isBlockedContent(cell);
    });

    const auto equal =
        std::ranges::find_if(relatives, [item](const auto& cell) { return cell->content()->item->Equals(item); });
    // An equal item is preferred to a mere relative. With relatives of levels 2 and 4, a new item
    // of level 4 goes near the second, and one of level 1 near whichever is listed first.
    const auto nearTo = equal != relatives.end() ? equal : relatives.begin();
    // Without relatives the search starts from the middle of the view, and nearTo, which is then
    // the end of the list, is not read.
    return mergeMechanics().findNearestFreeCell(
        relatives.empty() ? centre : Vector2((*nearTo)->coordinates), item->size);
}

}
