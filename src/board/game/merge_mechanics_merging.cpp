/*
 * Works out what a merge yields and keeps the stored count of merges. The input handler asks
 * getMergeContent for the new contents before it clears the figure, and an empty answer means no
 * merge. Once they are placed, checkForShapeShift looks for a hero among them, whose arrival
 * replaces the other pieces of its group with what they produce. The count is read from key-value
 * storage whenever it is needed.
 */
#include "board/game/merge_mechanics.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "data/storage/key_value_reader.h"
#include "world/feedback/merge_animations_logic.h"

namespace quarrytide {

namespace {

KeyValueReaderInt storedMergesCount()
{
    return KeyValueReaderInt("totalMergesCount");
}

}

// As many fives as possible are merged first, then a three of what is left. The rest comes back.
LevelItems MergeMechanics::getLevelItems(int itemsToMerge)
{
    // With 9 items, one five is taken, the 4 left give one three, and 1 item comes back:
    // nextLevelItems is SECOND_MERGE_BONUS_MULTIPLIER + 1 and prevLevelItems is 1.
    return {
        .nextLevelItems =
            getExtraMergeCount(itemsToMerge) * SECOND_MERGE_BONUS_MULTIPLIER + getMergeCount(itemsToMerge),
        .prevLevelItems = itemsToMerge % SECOND_MERGE_DIVISOR % FIRST_MERGE_DIVISOR,
    };
}

LevelItems MergeMechanics::getSingularLevelItems(int itemsToMerge)
{
    // There is one result however many items go in, so 5 items return 2. Fewer than three would
    // make this negative, which getMergeContent rules out beforehand.
    return {.nextLevelItems = 1, .prevLevelItems = itemsToMerge - FIRST_MERGE_DIVISOR};
}

int MergeMechanics::getMergeCount(int mergeFigurePointsCount)
{
    return mergeFigurePointsCount % SECOND_MERGE_DIVISOR / FIRST_MERGE_DIVISOR;
}

int MergeMechanics::getExtraMergeCount(int mergeFigurePointsCount)
{
    return mergeFigurePointsCount / SECOND_MERGE_DIVISOR;
}

const MergeItem* MergeMechanics::getMergedItem(const Own<MergeCell>& a, const Own<MergeCell>& b) const
{
    const MergeItem* merged = mergeRules().getProducedOnMerge(a, b, electorsController());
    // A singular item that already has a location must not appear twice, so such a pair counts as
    // not mergeable.
    const bool wouldBeSecond =
        MergeRules::isSingularItem(merged) && !tableController().getItemLocations(merged).empty();
    return wouldBeSecond ? nullptr : merged;
}

MergeMechanics::Contents MergeMechanics::getMergeContent(
    const Own<MergeCell>& cellA, const Own<MergeCell>& cellB, int figurePointQuantity) const
{
    // The figure is counted without the dragged item: two points make three items.
    const int items = figurePointQuantity + 1;
    const MergeItem* merged = items >= FIRST_MERGE_DIVISOR ? getMergedItem(cellA, cellB) : nullptr;
    if (!merged) return {};

    const LevelItems yield = MergeRules::isSingularItem(merged) ? getSingularLevelItems(items) : getLevelItems(items);
    Contents contents;
    // Merged items go in first, because the handler places the contents in this order, nearest
    // cell first, and takes front() as the result.
    for (int i = 0; i < yield.nextLevelItems; ++i) contents.push_back(MergeRules::createCellContent(merged));
    for (int i = 0; i < yield.prevLevelItems; ++i)
        contents.push_back(MergeRules::cloneRemainedItems(cellA->content(), cellB->content()));
    return contents;
}

void MergeMechanics::checkForShapeShift(const Contents& contents)
{
    const auto isHero = [](const auto& content) { return content->item->specialItemType == SpecialItemType::Hero; };
    const auto hero = std::ranges::find_if(contents, isHero);
    if (hero != contents.end()) shapeShiftGroup((*hero)->item->groupId, SpecialItemType::Hero);
}

void MergeMechanics::shapeShiftGroup(const std::string& groupID, SpecialItemType excludeType)
{
    for (const auto& cell : getCellsOccupiedByGroup(groupID)) {
        const MergeItem& piece = *cell->content()->item;
        if (piece.specialItemType == excludeType) continue;
        // The map checker shifts pieces before the board is drawn. A view made then would stand on the screen twice.
        const bool isDrawn = gameRunner->getCellContentRenderer(cell->content()) != nullptr;
        // Destroying first frees the piece's own cells for its replacement. A piece that produces
        // nothing just disappears.
        destroyItem(cell);
        if (!piece.producedItems || piece.producedItems->producedGroups.empty()) continue;

        const MergeItem* drop = piece.producedItems->getNext(0).item;
        if (MergeRules::isDullItem(drop)) return;
        const auto landing = findNearestFreeCell(cell->coordinates, drop->size);
        if (!landing) continue;
        putContent(landing, MergeRules::createCellContent(drop));
        if (isDrawn) animationsLogic().createMergeResult(landing, landing->coordinates);
    }
}

int MergeMechanics::totalMergesCount()
{
    return storedMergesCount().value();
}

void MergeMechanics::increaseAndSaveMergeCount()
{
    storedMergesCount().setValue(totalMergesCount() + 1);
}

void MergeMechanics::resetMergeCount()
{
    storedMergesCount().setValue(0);
}

}
