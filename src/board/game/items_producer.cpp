/*
 * Produces one item per call from a producer cell: a draw picks the item, a cell is found for it,
 * a charge is spent, and the item is placed and animated. The charge goes before the move is
 * reported, so the save made with the move holds the lower count. When canProduceLastItems()
 * refuses after that, the new content is kept in preservedContent instead of being placed.
 */
#include "board/game/items_producer.h"

#include "backend/records/pending_action_mode.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/game/merge_production_logic.h"
#include "board/rules/merge_rules.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

// The cell is looked up again by its coordinates, so the work is done on the runner's own cell. It
// must hold a content, as its count is read at once.
ItemsProducer::ItemsProducer(
    MergeGameRunner& gameRunner, const Own<MergeCell>& forCell, const MergeItem* preferredGeneratedItem)
    : gameRunner(gameRunner)
    , producerCell(gameRunner.getCell(forCell->coordinates))
    , originalContent(producerCell->content())
    , preferredGeneratedItem(preferredGeneratedItem)
    , initialItemsQuantity(originalContent->remainingItems)
{
}

int ItemsProducer::remainingItems() const
{
    return originalContent->remainingItems;
}

bool ItemsProducer::canProduceNow() const
{
    return gameRunner.mergeRules().canProduceFromContent(producerCell) == MergeProducedByInteraction::Click;
}

bool ItemsProducer::tryProduceToNearest(const ItemSource& draw)
{
    if (!canProduceNow()) return false;
    const NewMergeItem next = draw(*this);
    // A dull draw costs a charge and counts as success, though no cell is sought and no move is
    // reported.
    if (MergeRules::isDullItem(next.item)) {
        recalculateRemaining(originalContent);
        return true;
    }
    if (MergeRules::isConsumableItem(next.item)) createdConsumable = true;
    const auto cell = gameRunner.mergeProductionLogic->findMostSuitableCell(&*next.item, false);
    // Nothing has been spent yet, so a failed search costs no charge and the preferred item stays
    // for the next try.
    if (!cell) return false;

    recalculateRemaining(originalContent);
    preferredGeneratedItem = nullptr;
    produce(next, cell);
    return true;
}

void ItemsProducer::produce(const NewMergeItem& next, const Own<MergeCell>& cell)
{
    const auto content = MergeRules::createCellContent(next.item);
    MergeMechanics& mechanics = *gameRunner.mergeMechanics;
    mechanics.onMoveMade(MergeMoveResult::createForCell(MoveType::productionLogicProduceContent, cell, content),
        PendingActionMode::SavePlayerImmediately);
    if (next.postProcessor) next.postProcessor(*content);

    // The charge is already spent, so this judges the new counts.
    if (!MergeRules::canProduceLastItems(originalContent)) {
        preservedContent = content;
        return;
    }
    createDroppedItem(cell, content);
    // The move has saved a board that has spent the charge and doesn't hold the item yet.
    mechanics.saveCurrentTable(PendingActionMode::SavePlayerImmediately);
}

void ItemsProducer::createDroppedItem(const Own<MergeCell>& toCell, const Own<MergeCellContent>& newContent) const
{
    // The content is in its cell before the animation starts, and nobody waits for the animation
    // to end.
    gameRunner.mergeMechanics->putContent(toCell, newContent);
    forget(gameRunner.animationsLogic->createProducedItem(
        originalContent, toCell, producerCell->coordinates, toCell->coordinates));
}

// Crops count harvests in their limit, obstacles phases and chests sets. Only the others count single items there.
void ItemsProducer::recalculateRemaining(const Own<MergeCellContent>& content)
{
    if (content->remainingItems > 0) --content->remainingItems;
    const bool countsBatches = MergeRules::hasSubItemsLogic(content) || MergeRules::containsPhases(content)
        || MergeRules::containsProducedSets(content);
    // With 3 items and a limit of 10 left, a plain producer goes to 2 and 9, one that counts
    // batches to 2 and 10. A productionLimit of 0 leaves the remaining limit untouched.
    if (content->item->productionLimit > 0 && !countsBatches) --content->remainingProductionLimit;
}

}
