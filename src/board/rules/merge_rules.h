#pragma once

#include "board/model/merge_cell.h"
#include "board/model/merge_item.h"

namespace quarrytide {

class IElectorsController;
class IMergeTableController;

// The board's book of rules: what may merge, move, produce or be removed, and what counts as built. The rules change no
// board. A question about a missing cell, content or item is answered with no, unless its comment says otherwise.
//
// Each board has its own rules, because fog differs between boards. Whatever doesn't depend on the fog is static.
class MergeRules : public Object {
    using Cell = const Own<MergeCell>&;
    using Content = const Own<MergeCellContent>&;
    using Item = const MergeItem*;

public:
    static constexpr int64_t rewardedVideoMaxSpeedUp = MergeItem::hours(1);
    static constexpr int64_t bubbleTimeout = MergeItem::minutes(1);

    // The board whose fog the rules read. Its controller sets it; no cell or point may be asked about before.
    Ref<IMergeTableController> tableController;
    // The items that the current tasks ask for.
    BehaviorSubjectRepeat<std::vector<const MergeItem*>> onLevelTasksChanged;

    // Fog and blocking. A cell is ignored when it is missing or lies under locked fog. A content is blocked by a lock
    // or a bubble of its own, and the content of a cell also by the fog.
    bool isIgnoredCell(Cell cell) const;
    bool isIgnoredPoint(MergePoint point) const;
    bool isBlockedContent(Cell cell) const;
    static bool isBlockedContent(Content content);
    static bool isBubbleContent(Content content);
    static bool isHiddenItem(Content content);
    // The mechanics look after every move whether such a content has become free.
    static bool checkingBlockedStatusFor(Content content);
    // Whether this neighbour frees a content that has the given lock.
    bool canUnblockCell(BlockingLayerType currentLockType, Cell neighbour) const;
    static bool canPutToInventory(Cell cell);
    // Whether one large item covers both cells.
    static bool cellsOfSameItem(Cell cell1, Cell cell2);
    bool canMoveContent(Cell cell) const;

    // Kinds of items.
    static bool isChest(Content content);
    static bool isTapeItem(Content content);
    static bool isCommunityBuilding(Content content);
    static bool hasOrdersLogic(Content content);
    static bool hasSubItemsLogic(Content content);
    static bool hasSubItemsCropsLogic(Content content);
    static bool hasSubItemsCropsRemovingLogic(Content content);
    static bool isSingularItem(Item item); // A board holds at most one of them.
    static bool isDullItem(Item item);
    static bool hasStepWiseUpdate(Item item);
    static bool hasStepWiseBuildingLogic(Item item);
    static bool isAdaptiveItem(Item item); // A placeholder that electors replace. A missing item is one too.
    static bool isItemOnSpecialItemTypeGroup(Item item, SpecialItemType type); // The group's top level decides.
    static bool isProductionType(Item item);
    static bool isEnergyItem(Item item);
    static bool isWorkerItem(Item item);
    bool isGenerator(Cell cell) const;
    bool isPartOfGenerator(Cell cell) const; // Another level of the item's group is a generator.

    // Items that pay out when they are collected.
    static bool isConsumableItem(Item item);
    // Whether a task counts the item: anything but a consumable, and crops. It is true for a missing item.
    static bool isConsumableItemForTask(Item item);
    static bool isOrderItem(MergeConsumableType type);
    static bool canConsumeItem(Item item);
    bool isAvailableCellWithConsumableItem(Cell cell, MergeConsumableType type) const;

    // Merging. A is the dragged item and B its target. A dragged Tape item stands in for any other.
    static bool canMergeWith(Content content);
    static bool canMergeBuilding(Content content);
    static bool canMergeItems(Content content);
    static bool isMergeable(Content contentA, Content contentB); // Two missing contents count as equal.
    MergeItemInfo getMergeItemInfo(Cell cell, const Ref<IElectorsController>& electorsController) const;
    ItemRef getProducedOnMerge(Cell cellA, Cell cellB, const Ref<IElectorsController>& electorsController) const;
    // Makes an item that comes back from a merge at the old level.
    static Own<MergeCellContent> cloneRemainedItems(Content contentA, Content contentB);
    // Makes the star of experience that the higher merges bring.
    static std::vector<Own<MergeCellContent>> getExtraItemsOnMerge(Item newMergeItem);
    static ItemRef downgradeItem(Item item);

    // Buildings and their levels.
    static bool hasBuildingLogic(Content content);
    static bool hasAnyBuildingLogic(Content content); // It is true also while materials are still missing.
    static bool canBuildStepWiseItem(Content content);
    static bool stepWiseBuildingCompleted(Cell cell);
    bool isBuildingConstructed(Cell cell) const;
    static bool isBuildingConstructed(Content content);
    static bool isBuildingNotConstructed(Cell cell);
    static bool isBuildingNotConstructed(Content content);
    static bool isSupportedShowWorkingAnimation(Content content);
    static bool canShowWorkingAnimation(Content content);
    static bool hasMineLevelLogic(Content content);
    static bool hasMineLevelLogicReload(Content content);
    static bool hasMineLevelLogicReload(Item item);
    static bool hasFactoryLevelLogic(Content content);
    static bool hasUpgradeLevelLogic(Content content);
    static bool isBonusWorker(Content content);
    static bool canSpeedUpWithBonusWorker(Content content);
    static bool hasPopUpLogic(Content content); // The content's pointer follows it when it flies.
    static bool hasRemovingWidget(Content content);

    // Production and removal.
    static MergeProducedByInteraction canProduceItems(Content content); // Whether it produces at all.
    MergeProducedByInteraction canProduceFromContent(Cell cell) const; // Whether it produces now.
    static bool canProduceLastItems(Content content);
    bool canBeRecharged(Cell cell) const;
    static bool isReadyForRemoving(Content content); // The removal's timer is still running.
    static bool readyToProduceItemsOnRemove(Content content);
    static bool canBeRemovedOnClick(Content content);
    static bool isLastPhase(Content content);
    static const PhaseData* getCorrectPhaseData(Content content);
    static int getEnergyToUse(Content content);
    static bool hasItemsToRemain(Content content);
    static bool containsProducedSets(Content content);
    static bool containsPhases(Content content);
    static bool hasDynamicCooldown(Item item);
    static int getItemsInBatch(Item item, bool charge); // Drawn anew at each call.

    // Bubbles.
    static bool bubbleIgnored(Item item);
    static bool canBeUsedForBubble(Item item);
    static bool canBeUsedForExtraObject(Item item); // Only items that are dear enough fly by as an offer.
    static Own<MergeCellContent> createBubbleCellContent(Item item, BlockingLayerType bubbleType);

    // New contents start with the stock, batch, timer and requirements of their item.
    static Own<MergeCellContent> createCellContent(Item item);
    static void prepareToPuttingOnBoard(Content content);

    // Whether the player discovers the content's item by seeing it in this cell, and whether that is news.
    bool canBeDiscovered(Cell cell, Content content) const;
    bool isFirstOccurence(Cell cell, Content content) const;
    static ItemRef getItemForTasks(Content content);
    // Publishes the items with these keys on onLevelTasksChanged. An empty list changes nothing.
    void onItemsForTasksUpdated(const std::vector<std::string>& ids);
};

}
