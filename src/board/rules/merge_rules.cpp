/*
 * Answers what a cell or its content allows: moving, merging, building, producing, removing,
 * turning into a bubble. The answers come from the item's definition and from the content's
 * counters, tag, layer and timer. Ignored points are known to the table controller, so a question
 * that takes just a content can't take them into account. An empty cell and a missing one look the
 * same through shownIn(). New contents run through createCellContent(), which sets the counters
 * that the production and phase questions read later.
 */
#include "board/rules/merge_rules.h"

#include "board/electors/i_electors_controller.h"
#include "board/model/items_list.h"
#include "board/tables/i_merge_table_controller.h"
#include "engine/core/random.h"
#include "popups/discoveries/discoveries_manager.h"
#include "shop/monetization/monetization_manager.h"

namespace quarrytide {

namespace {
using Kind = SpecialItemType;
using Layer = BlockingLayerType;
using Tag = MergeCellContentTag;

constexpr int lowestLevelWithExtraItems = 4;
// Takes the place of the item's productionLimit when its cooldown is dynamic.
constexpr int dynamicCooldownStock = 99;

const Own<MergeCellContent>& shownIn(const Own<MergeCell>& cell)
{
    // The answer is a reference, so the empty content must outlive the call.
    static const Own<MergeCellContent> nothing;
    return cell ? cell->content() : nothing;
}

const MergeItem* itemOf(const Own<MergeCellContent>& content)
{
    return content ? content->item : nullptr;
}

// Whether the item is of one of these kinds.
template <class... Kinds>
bool isKind(const MergeItem* item, Kinds... kinds)
{
    // A null item is of no kind, so a false answer doesn't prove that there is an item.
    return item && ((item->specialItemType == kinds) || ...);
}

template <class... Kinds>
bool isKind(const Own<MergeCellContent>& content, Kinds... kinds)
{
    return isKind(itemOf(content), kinds...);
}

// Whether the content lies under one of these layers.
template <class... Layers>
bool liesUnder(const Own<MergeCellContent>& content, Layers... layers)
{
    return content && ((content->blockingLayers == layers) || ...);
}

bool isTimerRunning(const Own<MergeCellContent>& content)
{
    // The stored time can lie ahead; the timer runs until the clock reaches it.
    return content && content->lastItemRespawn > BackendTime::Now();
}

// Needs an item with a removingPhase, which the callers check before.
int phaseCount(const MergeItem& item)
{
    return static_cast<int>(item.removingPhase->phases.size());
}

// A content counts the phases that are left.
int phaseIndex(const MergeCellContent& content)
{
    // With 3 phases, 3 left means index 0 and 1 left means index 2. With none left the index is 3,
    // one past the end.
    return phaseCount(*content.item) - content.remainingProductionLimit;
}

// A chest pays its sets from the last to the first.
void prepareSets(MergeCellContent& content)
{
    const std::vector<MergeProducedItems>& sets = content.item->producedItemsSets->producedSets;
    // With 3 sets the content starts with a limit of 3 and the amount of set 2. Without sets the
    // limit is 0 and remainingItems stays as it was.
    const int count = static_cast<int>(sets.size());
    content.remainingProductionLimit = count;
    if (count > 0) content.remainingItems = sets.back().dropQuantities.getDropAmount(content.id, count - 1);
}

// The next level of its group. Where that is a placeholder, an elector names the real item.
ItemRef levelAbove(const MergeCellContent& content, const Ref<IElectorsController>& electorsController)
{
    const MergeItem& item = *content.item;
    // The highest level must be ruled out before the call: isAdaptiveItem() is true for a missing
    // item, and next is then dereferenced.
    const ItemRef next = ItemListBuilder::getGroup(item.groupId)->getItemWithLevel(item.level + 1);
    if (!MergeRules::isAdaptiveItem(next)) return next;
    return electorsController->getAdaptiveItem(next->electorType, content.id, content.remainingItems);
}
}

// Fog and blocking

bool MergeRules::isIgnoredCell(Cell cell) const
{
    return !cell || isIgnoredPoint(cell->coordinates);
}

bool MergeRules::isIgnoredPoint(MergePoint point) const
{
    return tableController->ignoredPoints().contains(point);
}

bool MergeRules::isBlockedContent(Cell cell) const
{
    // An empty cell is not blocked, even at an ignored point. Whoever must know about the point
    // itself asks isIgnoredCell().
    return shownIn(cell) && (isIgnoredCell(cell) || isBlockedContent(cell->content()));
}

bool MergeRules::isBlockedContent(Content content)
{
    // Bubbles count as blocked here, but LockedExtraIsland does not; checkingBlockedStatusFor()
    // has it the other way round.
    return liesUnder(content, Layer::BlockedVisible, Layer::BlockedNonVisible) || isBubbleContent(content);
}

bool MergeRules::isBubbleContent(Content content)
{
    return liesUnder(content, Layer::Bubble, Layer::VideoOnlyBubble);
}

bool MergeRules::isHiddenItem(Content content)
{
    return liesUnder(content, Layer::BlockedNonVisible);
}

bool MergeRules::checkingBlockedStatusFor(Content content)
{
    return liesUnder(content, Layer::BlockedVisible, Layer::BlockedNonVisible, Layer::LockedExtraIsland);
}

bool MergeRules::canUnblockCell(BlockingLayerType currentLockType, Cell neighbour) const
{
    // This also turns away a missing neighbour, so the cell can be read below.
    if (isIgnoredCell(neighbour)) return false;
    if (currentLockType == Layer::LockedExtraIsland || !neighbour->content()) return true;
    // Both tests are needed: a bubble can be moved and still counts as blocked.
    return !isBlockedContent(neighbour) && canMoveContent(neighbour);
}

bool MergeRules::canPutToInventory(Cell cell)
{
    return shownIn(cell) && !liesUnder(cell->content(), Layer::Bubble);
}

bool MergeRules::cellsOfSameItem(Cell cell1, Cell cell2)
{
    // Two base cells have equal, empty partOf fields and would match below. A base cell compared
    // with itself therefore gives false too.
    if (!cell1 || !cell2 || (!cell1->partOf && !cell2->partOf)) return false;
    return cell1->partOf == cell2->partOf || cell1->partOf == cell2 || cell2->partOf == cell1;
}

bool MergeRules::canMoveContent(Cell cell) const
{
    Content content = shownIn(cell);
    if (!content || isIgnoredCell(cell)) return false;
    if (isKind(content, Kind::BonusWorker) && content->isOnAnimation.value()) return false; // He is still at work.
    return content->item->allowMoving && (!isBlockedContent(content) || isBubbleContent(content));
}

// Kinds of items

bool MergeRules::isChest(Content content)
{
    return isKind(content, Kind::Chest);
}

bool MergeRules::isTapeItem(Content content)
{
    return isKind(content, Kind::Tape);
}

bool MergeRules::isCommunityBuilding(Content content)
{
    return isKind(content, Kind::CommunityBuildings);
}

bool MergeRules::hasOrdersLogic(Content content)
{
    return isKind(content, Kind::Hero);
}

bool MergeRules::hasSubItemsLogic(Content content)
{
    return hasSubItemsCropsLogic(content);
}

bool MergeRules::hasSubItemsCropsLogic(Content content)
{
    return isKind(content, Kind::Crops);
}

bool MergeRules::hasSubItemsCropsRemovingLogic(Content content)
{
    return isKind(content, Kind::CropsRemoving);
}

bool MergeRules::isSingularItem(Item item)
{
    return isKind(item, Kind::Hero, Kind::AnimalFactory);
}

bool MergeRules::isDullItem(Item item)
{
    return isKind(item, Kind::Dull);
}

bool MergeRules::hasStepWiseUpdate(Item item)
{
    return isKind(item, Kind::AnimalFactory);
}

bool MergeRules::hasStepWiseBuildingLogic(Item item)
{
    return item && item->requiredItems;
}

bool MergeRules::isAdaptiveItem(Item item)
{
    // True for a missing item as well, so the answer doesn't promise that there is one.
    return !item || item->electorType != ElectorType::None;
}

bool MergeRules::isItemOnSpecialItemTypeGroup(Item item, SpecialItemType type)
{
    const MergeItemGroup* group = item ? ItemListBuilder::getGroup(item->groupId) : nullptr;
    // The last entry of the group decides, so the other levels count even if their own kind
    // differs.
    return group && !group->items.empty() && isKind(group->items.back(), type);
}

bool MergeRules::isProductionType(Item item)
{
    // Goes by producedItems; items that yield through phases or sets are covered by
    // canProduceItems().
    return item && item->producedItems && item->productionMode != ProductionMode::NoProduction;
}

bool MergeRules::isEnergyItem(Item item)
{
    return item && item->productionMode == ProductionMode::EnergyProduction;
}

bool MergeRules::isWorkerItem(Item item)
{
    using enum ProductionMode;
    return item && (item->productionMode == NeedWorker || item->productionMode == WorkerAndEnergy);
}

bool MergeRules::isGenerator(Cell cell) const
{
    return !isBlockedContent(cell) && isEnergyItem(itemOf(shownIn(cell)));
}

bool MergeRules::isPartOfGenerator(Cell cell) const
{
    if (!shownIn(cell) || isGenerator(cell) || isBlockedContent(cell)) return false;
    const MergeItemGroup* group = ItemListBuilder::getGroup(cell->content()->item->groupId);
    // The content is no energy item itself at this point, but another item of its group may be.
    return group && std::ranges::any_of(group->originalItems, &isEnergyItem);
}

// Consumables

bool MergeRules::isConsumableItem(Item item)
{
    return item && item->mergeConsumableType != MergeConsumableType::None && item->consumableAmount > 0;
}

bool MergeRules::isConsumableItemForTask(Item item)
{
    // Works by exclusion: whatever is no consumable passes, a missing item too, and of the
    // consumables only Crops do.
    return !isConsumableItem(item) || isOrderItem(item->mergeConsumableType);
}

bool MergeRules::isOrderItem(MergeConsumableType type)
{
    return type == MergeConsumableType::Crops;
}

bool MergeRules::canConsumeItem(Item item)
{
    return item && !item->collectableRequiresHigherLevel;
}

bool MergeRules::isAvailableCellWithConsumableItem(Cell cell, MergeConsumableType type) const
{
    const Item item = itemOf(shownIn(cell));
    return isConsumableItem(item) && item->mergeConsumableType == type && !isBlockedContent(cell);
}

// Merging

bool MergeRules::canMergeWith(Content content)
{
    return content && !isBlockedContent(content);
}

bool MergeRules::canMergeBuilding(Content content)
{
    // Kinds other than Buildings pass whatever their tag.
    return content && (!isKind(content, Kind::Buildings) || content->tag == Tag::ConstructionDone);
}

bool MergeRules::canMergeItems(Content content)
{
    return canMergeBuilding(content) && content->item->mergeAbility == MergeAbility::Mergeable
        && content->tag != Tag::UnlockedChest;
}

bool MergeRules::isMergeable(Content contentA, Content contentB)
{
    // Two missing contents match. The tape counts just as contentA, the dragged one, and then fits
    // whatever contentB is, even a missing one.
    if (!contentA) return !contentB;
    return isTapeItem(contentA) || contentA->item->Equals(itemOf(contentB));
}

MergeItemInfo MergeRules::getMergeItemInfo(Cell cell, const Ref<IElectorsController>& electorsController) const
{
    Content content = shownIn(cell);
    if (!content) return {};
    const MergeItem& item = *content->item;

    MergeItemInfo info;
    info.hasLevel = item.mergeAbility == MergeAbility::Mergeable;
    info.isBlocked = isBlockedContent(cell);
    info.isHidden = isHiddenItem(content);
    if (canMergeItems(content)) {
        info.isMaxLevel = item.level >= ItemListBuilder::getGroup(item.groupId)->getMaxLevel();
        // This asks for the content's own layer, not for the point: an item at an ignored point
        // still names its next level although isBlocked is set. levelAbove() relies on the level
        // check.
        if (!info.isMaxLevel && !isBlockedContent(content))
            info.producedOnMerge = levelAbove(*content, electorsController);
    }
    // For a blocked content the fields below keep their defaults, while those about level and
    // hiding are already filled.
    if (info.isBlocked) return info;

    info.producedByInteraction = canProduceItems(content);
    info.canConsume = isConsumableItem(&item);
    info.consumeAmount = info.canConsume ? item.consumableAmount : 0;
    info.canRemove = item.allowSelling;
    return info;
}

ItemRef MergeRules::getProducedOnMerge(Cell cellA, Cell cellB, const Ref<IElectorsController>& electorsController) const
{
    if (!isMergeable(shownIn(cellA), shownIn(cellB))) return nullptr;
    const MergeItemInfo dragged = getMergeItemInfo(cellA, electorsController);
    const MergeItemInfo target = getMergeItemInfo(cellB, electorsController);
    // Just the target is asked whether it can merge. A dragged item that can't has no
    // producedOnMerge to return, and with a tape the result comes from the target.
    if (dragged.isBlocked || target.isBlocked || !target.canMerge()) return nullptr;
    return isTapeItem(cellA->content()) ? target.producedOnMerge : dragged.producedOnMerge;
}

Own<MergeCellContent> MergeRules::cloneRemainedItems(Content contentA, Content contentB)
{
    // With a tape the copy is made of the other content, so the tape is not multiplied.
    const Own<MergeCellContent> copy = (isTapeItem(contentA) ? contentB : contentA)->clone();
    // Drops are drawn by the content's id, so a copy with the old id would repeat those of the
    // original.
    copy->updateId();
    return copy;
}

std::vector<Own<MergeCellContent>> MergeRules::getExtraItemsOnMerge(Item newMergeItem)
{
    // A new item of level 3 brings nothing, one of level 4 a single experience item. Consumables
    // are left out.
    const bool bringsExperience = newMergeItem && newMergeItem->mergeAbility == MergeAbility::Mergeable
        && newMergeItem->level >= lowestLevelWithExtraItems
        && newMergeItem->mergeConsumableType == MergeConsumableType::None;
    if (!bringsExperience) return {};
    const Item experienceItem = ItemListBuilder::getItem("xp-item", 0);
    return {createCellContent(experienceItem)};
}

ItemRef MergeRules::downgradeItem(Item item)
{
    if (!item || item->level == 0) return item;
    return ItemListBuilder::getItem(item->groupId, item->level - 1);
}

// Buildings and their levels

bool MergeRules::hasBuildingLogic(Content content)
{
    // An item built step by step joins in when its requirements are complete;
    // hasAnyBuildingLogic() counts it from the start.
    return isKind(content, Kind::Buildings, Kind::AnimalFactory, Kind::CommunityBuildings)
        || canBuildStepWiseItem(content);
}

bool MergeRules::hasAnyBuildingLogic(Content content)
{
    return hasBuildingLogic(content) || hasStepWiseBuildingLogic(itemOf(content));
}

bool MergeRules::canBuildStepWiseItem(Content content)
{
    return hasStepWiseBuildingLogic(itemOf(content))
        && MergeItemRequirementExtensions::isRequirementComplete(content->requiredItems);
}

bool MergeRules::stepWiseBuildingCompleted(Cell cell)
{
    Content content = shownIn(cell);
    // Unlike in canBuildStepWiseItem(), the item's definition plays no part, and an empty list
    // does not count as completed.
    return content && !content->requiredItems.empty()
        && MergeItemRequirementExtensions::isRequirementComplete(content->requiredItems);
}

bool MergeRules::isBuildingConstructed(Cell cell) const
{
    return !isBlockedContent(cell) && isBuildingConstructed(shownIn(cell));
}

bool MergeRules::isBuildingConstructed(Content content)
{
    return !isBlockedContent(content) && hasBuildingLogic(content) && content->tag == Tag::ConstructionDone;
}

bool MergeRules::isBuildingNotConstructed(Cell cell)
{
    return isBuildingNotConstructed(shownIn(cell));
}

bool MergeRules::isBuildingNotConstructed(Content content)
{
    // Not the opposite of isBuildingConstructed(): for a blocked content, or one without building
    // logic, both are false.
    return !isBlockedContent(content) && hasBuildingLogic(content) && content->tag != Tag::ConstructionDone;
}

bool MergeRules::isSupportedShowWorkingAnimation(Content content)
{
    return isKind(content, Kind::CommunityBuildings, Kind::AnimalFactory) && isBuildingConstructed(content);
}

bool MergeRules::canShowWorkingAnimation(Content content)
{
    return isTimerRunning(content);
}

bool MergeRules::hasMineLevelLogic(Content content)
{
    // Source mines fall into two groups: those above upgrade level 0 belong here, those at 0 to
    // hasMineLevelLogicReload().
    return isKind(content, Kind::SourceMine) && content->item->upgradeLevel > 0;
}

bool MergeRules::hasMineLevelLogicReload(Content content)
{
    return hasMineLevelLogicReload(itemOf(content));
}

bool MergeRules::hasMineLevelLogicReload(Item item)
{
    return isKind(item, Kind::SourceMine) && item->upgradeLevel == 0;
}

bool MergeRules::hasFactoryLevelLogic(Content content)
{
    return isKind(content, Kind::AnimalFactory) && isBuildingConstructed(content);
}

bool MergeRules::hasUpgradeLevelLogic(Content content)
{
    return hasMineLevelLogic(content) || hasFactoryLevelLogic(content);
}

bool MergeRules::isBonusWorker(Content content)
{
    // A worker with no production left no longer counts.
    return isKind(content, Kind::BonusWorker) && content->item->allowSpeedUpBonusWorker
        && content->remainingProductionLimit > 0;
}

bool MergeRules::canSpeedUpWithBonusWorker(Content content)
{
    return isBuildingNotConstructed(content) || hasMineLevelLogicReload(content);
}

bool MergeRules::hasPopUpLogic(Content content)
{
    using enum SpecialItemType;
    return isKind(content, Crops, Hero, Buildings, CropsRemoving, Source, AnimalFactory, SourceMine, CommunityBuildings)
        || isBonusWorker(content) || isBubbleContent(content);
}

bool MergeRules::hasRemovingWidget(Content content)
{
    if (isKind(content, Kind::BonusWorker)) return content->item->allowSpeedUpBonusWorker;
    // With 3 phases this holds from the second one on, when 2 or fewer are left.
    if (isKind(content, Kind::Source)) return containsPhases(content) && phaseIndex(*content) > 0;
    return isKind(content, Kind::CropsRemoving);
}

// Production and removal

MergeProducedByInteraction MergeRules::canProduceItems(Content content)
{
    using enum MergeProducedByInteraction;
    // A hero answers to clicks whatever his production mode and drops.
    if (isKind(content, Kind::Hero)) return Click;
    const Item item = itemOf(content);
    if (!item || item->productionMode == ProductionMode::NoProduction) return None;
    if (!item->producedItems && !item->removingPhase && !item->producedItemsSets) return None;
    return item->productionMode == ProductionMode::EmptySpaceProduction ? EmptySpace : Click;
}

MergeProducedByInteraction MergeRules::canProduceFromContent(Cell cell) const
{
    Content content = shownIn(cell);
    // A stock below 0 counts too, unlike in hasItemsToRemain(). Energy items need none.
    const bool hasStock = content && (content->remainingItems != 0 || isEnergyItem(content->item));
    return hasStock && canBeRecharged(cell) ? canProduceItems(content) : MergeProducedByInteraction::None;
}

bool MergeRules::canProduceLastItems(Content content)
{
    if (!content) return false;
    // A source with 3 phases and 1 left is at index 2, its last, and passes only while
    // remainingItems is not 0. Chests and CropsRemoving go by the limit instead. Other kinds pass
    // in any case.
    const bool isLastBatch = (isKind(content, Kind::SourceMine, Kind::Source) && isLastPhase(content))
        || (isKind(content, Kind::Chest, Kind::CropsRemoving) && content->remainingProductionLimit <= 0);
    return !isLastBatch || content->remainingItems != 0;
}

bool MergeRules::canBeRecharged(Cell cell) const
{
    Content content = shownIn(cell);
    return content && !isBlockedContent(cell) && !isBuildingNotConstructed(content) && !isTimerRunning(content);
}

bool MergeRules::isReadyForRemoving(Content content)
{
    // True while the timer is still running; readyToProduceItemsOnRemove() needs the time to have
    // passed. At the very moment it ends both are false.
    return content && content->item->produceOnDeath && content->item->productionBatchRespawn > 0
        && isTimerRunning(content);
}

bool MergeRules::readyToProduceItemsOnRemove(Content content)
{
    return hasItemsToRemain(content) && content->item->produceOnDeath && content->lastItemRespawn < BackendTime::Now();
}

bool MergeRules::canBeRemovedOnClick(Content content)
{
    return containsPhases(content) && readyToProduceItemsOnRemove(content);
}

bool MergeRules::isLastPhase(Content content)
{
    // With no phase left the index lies past the end and still counts as the last.
    return containsPhases(content) && content->item->removingPhase->isLastPhase(phaseIndex(*content));
}

const PhaseData* MergeRules::getCorrectPhaseData(Content content)
{
    // Points into the item's definition, not into the content. With no phase left, getPhaseData()
    // logs that and answers the last phase.
    return containsPhases(content) ? &content->item->removingPhase->getPhaseData(phaseIndex(*content)) : nullptr;
}

int MergeRules::getEnergyToUse(Content content)
{
    // The cost of the present phase goes before the item's own energyRequired.
    if (const PhaseData* phase = getCorrectPhaseData(content)) return phase->energyCount;
    return content ? content->item->energyRequired : 0;
}

bool MergeRules::hasItemsToRemain(Content content)
{
    return content && content->remainingItems > 0;
}

bool MergeRules::containsProducedSets(Content content)
{
    return content && content->item->producedItemsSets;
}

bool MergeRules::containsPhases(Content content)
{
    return content && content->item->removingPhase;
}

bool MergeRules::hasDynamicCooldown(Item item)
{
    return isKind(item, Kind::AnimalFactory) && item->dynamicRespawnTimer.size() > 1;
}

int MergeRules::getItemsInBatch(Item item, bool charge)
{
    if (!item || !charge) return 0;
    const int least = item->productionItemsInBatch;
    // Drawn freely and not from a content's id, so a repeated call can give another amount.
    return item->batchScatter == 0 ? least : Random::range(least, least + item->batchScatter);
}

// Bubbles

bool MergeRules::bubbleIgnored(Item item)
{
    if (!item) return false;
    return isKind(item, Kind::Hero, Kind::Chest, Kind::AnimalFactory)
        || item->mergeConsumableType != MergeConsumableType::None || item->groupId == "tape-item" || !item->allowMoving;
}

bool MergeRules::canBeUsedForBubble(Item item)
{
    return item && !item->multiCell() && !bubbleIgnored(item);
}

bool MergeRules::canBeUsedForExtraObject(Item item)
{
    if (!item || !item->useAsExtraObject || !item->allowMoving) return false;
    const auto& monetization = MonetizationManager::Instance();
    // The price in crystals serves as the measure of rarity.
    return monetization.getCrystalsPriceExtraObject(*item) >= monetization.policy().extraObjectMinRarity;
}

Own<MergeCellContent> MergeRules::createBubbleCellContent(Item item, BlockingLayerType bubbleType)
{
    const Own<MergeCellContent> content = createCellContent(item);
    // The layer comes on top of a content that is ready for the board, with its stock already set.
    content->blockingLayers = bubbleType;
    return content;
}

// New contents, discoveries and tasks

Own<MergeCellContent> MergeRules::createCellContent(Item item)
{
    const auto content = make<MergeCellContent>(item);
    prepareToPuttingOnBoard(content);
    return content;
}

void MergeRules::prepareToPuttingOnBoard(Content content)
{
    const Item item = itemOf(content);
    if (!item) return;
    // An item that starts empty gets the present time as its start, unless it produces on death.
    const bool startsRefilling = item->productionStartEmpty && !item->produceOnDeath;
    content->lastItemRespawn = startsRefilling ? BackendTime::Now() : BackendTime::Unknown;
    content->remainingItems = item->productionStartEmpty ? 0 : item->productionItemsInBatch;
    content->remainingProductionLimit = hasDynamicCooldown(item) ? dynamicCooldownStock : item->productionLimit;
    // Replaces the limit set above: an item with a productionLimit of 5 and 3 phases starts at 3.
    if (item->removingPhase) content->remainingProductionLimit = phaseCount(*item);
    // The call reads the content's present requirements, so a fresh content begins with step 0.
    if (item->requiredItems) content->requiredItems = item->requiredItems->getItemsToCharge(*content);
    // Comes last because the sets of a chest overwrite the limit and, if there are any,
    // remainingItems.
    if (item->producedItemsSets) prepareSets(*content);
}

bool MergeRules::canBeDiscovered(Cell cell, Content content) const
{
    // The point is judged by the cell and the layer by the content, which need not be the one in
    // the cell.
    if (!content || isIgnoredCell(cell) || isBlockedContent(content)) return false;
    // A building on the cell has to be finished first. The cell can't be null here, as
    // isIgnoredCell() has turned that away.
    return !hasAnyBuildingLogic(cell->content()) || isBuildingConstructed(cell);
}

bool MergeRules::isFirstOccurence(Cell cell, Content content) const
{
    // The first test also keeps a missing content from being read.
    return canBeDiscovered(cell, content) && !DiscoveriesManager::Instance().isKnownItem(content->item->serializeId());
}

ItemRef MergeRules::getItemForTasks(Content content)
{
    return itemOf(content);
}

void MergeRules::onItemsForTasksUpdated(const std::vector<std::string>& ids)
{
    // Without ids the old value stays. Ids without an item are skipped below, so the new list can
    // be shorter, or even empty.
    if (ids.empty()) return;
    std::vector<Item> items;
    for (const std::string& id : ids)
        if (const Item item = ItemListBuilder::getItemBySerializationId(id)) items.push_back(item);
    onLevelTasksChanged.setValue(std::move(items));
}

}
