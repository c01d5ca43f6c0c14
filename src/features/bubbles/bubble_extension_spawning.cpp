/*
 * Decides after a merge whether a bubble appears and what it holds. onMoveEnd counts the merge,
 * checks room, player level and the interval, then picks an item from the merged item's chain and
 * puts it on the nearest free cell. The pick filters the chain by rarity, level, discovery and
 * need, prefers items that were offered less, and weighs the rest by closeness to the merged
 * level. The limits come from the monetization policy, which is read anew for each decision. The
 * merge counter lives in the table, and the counts of offers live in this extension.
 */
#include "features/bubbles/bubble_extension.h"

#include "board/game/content_of.h"
#include "board/game/merge_game_runner.h"
#include "board/game/merge_mechanics.h"
#include "board/model/items_list.h"
#include "board/model/merge_table.h"
#include "board/rules/merge_rules.h"
#include "board/tables/i_merge_table_controller.h"
#include "popups/discoveries/discoveries_manager.h"
#include "services/ads/rewarded_video_manager.h"
#include "shop/monetization/monetization_manager.h"
#include "world/feedback/merge_animations_logic.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

namespace quarrytide {

namespace {
MonetizationPolicy bubblePolicy()
{
    return MonetizationManager::Instance().policy();
}
}

// ---- When a bubble appears ----------------------------------------------------------------------------------------

// The merge is saved already, so the bubble goes with the next save.
bool BubbleExtension::onMoveEnd(const MergeMoveResult& moveResult)
{
    // A merge that has already spawned an extra object brings no bubble, and isn't counted towards
    // the next one either.
    if (moveResult.moveType != MoveType::CellMerge || moveResult.extraObjectSpawnResult) return false;
    const auto merged = moveResult.newItemsProduced.empty() ? nullptr : contentOf(moveResult.newItemsProduced.front());
    const auto bubble = merged ? spawnBubbleItems(merged) : nullptr;
    // The size matters because an item may need more than one cell.
    const auto cell =
        bubble ? mergeMechanics().findNearestFreeCell(moveResult.mergePointTo, bubble->item->size) : nullptr;
    if (!cell) return false;

    mergeMechanics().putContent(cell, bubble);
    gameRunner->animationsLogic->createMergeResult(cell, cell->coordinates);
    return false;
}

Own<MergeCellContent> BubbleExtension::spawnBubbleItems(const Own<MergeCellContent>& merged)
{
    // Counted before the checks, so merges on a crowded board add up too, and a bubble can come as
    // soon as there is room.
    ++gameRunner->table->mergesSinceLastBubble;
    if (!hasFreeSpace() || MergeRules::bubbleIgnored(merged->item)) return {};
    return createBubbleContent(getNextBubbleItem(*merged->item));
}

Own<MergeCellContent> BubbleExtension::spawnTestBubbleItems(const Own<MergeCellContent>& content)
{
    if (!hasFreeSpace() || MergeRules::bubbleIgnored(content->item)) return {};
    return createBubbleContent(getTestBubbleItem(*content->item));
}

bool BubbleExtension::hasFreeSpace() const
{
    const int freeCells = mergeMechanics().onFreeCellsChange.value();
    // With freeCellsForBubble at 5, four free cells are enough. The first condition still matters
    // for a limit of 1 or less, which a full board would otherwise meet.
    return freeCells > 0 && freeCells + 1 >= bubblePolicy().freeCellsForBubble;
}

std::optional<BubbleInfo> BubbleExtension::getNextBubbleItem(const MergeItem& merged)
{
    const MonetizationPolicy policy = bubblePolicy();
    int& merges = gameRunner->table->mergesSinceLastBubble;
    // The current merge is counted already: with an interval of 10, the tenth merge since the last
    // bubble is the first that can bring one.
    if (gameRunner->currentPlayerLevel() < policy.minLevelForBubbles || merges < policy.intervalBetweenBubbles)
        return std::nullopt;
    const ItemRef item = getBubblePossibleFit(merged);
    if (!item) return std::nullopt;
    // Reset only once an item is found. If nothing in the chain fits, the count stays and the next
    // merge tries again.
    merges = 0;
    return offer(*item);
}

std::optional<BubbleInfo> BubbleExtension::getTestBubbleItem(const MergeItem& item)
{
    if (gameRunner->currentPlayerLevel() < bubblePolicy().minLevelForBubbles) return std::nullopt;
    return offer(item);
}

BubbleInfo BubbleExtension::offer(const MergeItem& item)
{
    const BubbleInfo info{
        &item, canShowBubbleForVideo(item) ? BubbleUnlockType::RvOnly : BubbleUnlockType::CrystalsOnly};
    info.log(BubbleAction::Appear);
    // A first offer creates the entry at 0 and raises it to 1. From then on
    // removeWithMinAppearanceCount compares this item with others.
    ++itemBubbleAppearanceMap[&item];
    return info;
}

bool BubbleExtension::canShowBubbleForVideo(const MergeItem& item)
{
    const MonetizationManager& monetization = MonetizationManager::Instance();
    const MonetizationPolicy policy = monetization.policy();
    // The daily and the session limit both have to leave room: with 3 a day, the third bubble
    // opened by video is the last, and later ones are for crystals only.
    return GameRewardedVideo::Manager().isReadyToShow() && AnalyticsManager::Instance().userInfo
        && monetization.statusToday().rvUnlockedBubbles < policy.maxVideoBubblesPerDay
        && monetization.statusSession.rvUnlockedBubbles < policy.maxVideoBubblesPerSession
        && item.rarity <= static_cast<float>(policy.maxRewardedVideoBubbleRarity);
}

Own<MergeCellContent> BubbleExtension::createBubbleContent(const std::optional<BubbleInfo>& info)
{
    if (!info) return {};
    // The layer is where the unlock type is kept. BubbleInfo::of reads it back when the bubble is
    // tapped.
    const auto bubble = MergeRules::createBubbleCellContent(
        info->item, info->allowsVideo() ? BlockingLayerType::VideoOnlyBubble : BlockingLayerType::Bubble);
    // A bonus worker gets his full working time here and keeps it when the bubble pops, since
    // releaseBubble doesn't touch this field.
    if (info->item->allowSpeedUpBonusWorker)
        bubble->remainingProductionLimit = MergeMechanics::FULL_BONUS_WORKER_SECONDS;
    resetBubbleTimers(*bubble);
    return bubble;
}

// ---- What it holds ------------------------------------------------------------------------------------------------

ItemRef BubbleExtension::getBubblePossibleFit(const MergeItem& merged) const
{
    const MergeProducedItems possible = buildPossibleBubbleItems(merged);
    // An empty list gives no item, which getNextBubbleItem treats as no bubble this time.
    return possible.probabilityPairs.empty() ? ItemRef() : possible.getNext(0).item;
}

MergeProducedItems BubbleExtension::buildPossibleBubbleItems(const MergeItem& merged) const
{
    const MonetizationPolicy policy = bubblePolicy();
    const MergeItemGroup& group = *ItemListBuilder::getGroup(merged.groupId);
    const int knownLevel = DiscoveriesManager::Instance().getMaxKnownLevelFromGroup(merged.groupId);
    const auto distanceOf = [&](const MergeItem* item) { return std::abs(merged.level - item->level); };

    // A copy, so that the erasing below leaves the catalogue's group whole.
    Candidates candidates = group.items;
    std::erase_if(candidates, [&](const MergeItem* item) {
        // The lower limit is exclusive and the upper one inclusive: an item exactly at
        // minRarityForBubble is left out.
        const bool isPricedRight = item->rarity > static_cast<float>(policy.minRarityForBubble)
            && item->rarity <= static_cast<float>(policy.maxRarityForBubble);
        // With a merged level of 4, a largest difference of 2 and a known level of 5, levels 2 to
        // 5 stay. Level 6 is near enough but not yet discovered.
        const bool isWithinReach = distanceOf(item) <= policy.maxLevelDifferenceBubble && item->level <= knownLevel;
        return !(isPricedRight && isWithinReach && MergeRules::canBeUsedForBubble(item) && inDemand(*item));
    });
    // Runs after the filter, so that the lowest count is taken only among items that could be
    // offered now.
    removeWithMinAppearanceCount(candidates);

    ProducedGroup weights{merged.groupId};
    // The nearer the level, the greater the weight. In a group with top level 8 and a merged level
    // of 3, level 3 weighs 80 and level 5 weighs 60.
    for (const MergeItem* item : candidates)
        weights.levelProbabilityMap.emplace_back(item->level, (group.getMaxLevel() - distanceOf(item)) * 10);
    MergeProducedItems possible{.producedGroups = {weights}};
    possible.generateProbabilityPairs(ItemsList::Instance());
    return possible;
}

// Nobody needs the pieces of a factory that stands already.
bool BubbleExtension::inDemand(const MergeItem& item) const
{
    // The last item of the group tells what the whole chain leads to. Chains that don't end in a
    // factory or an animal factory are in demand whatever stands on the board.
    const MergeItem& top = *ItemListBuilder::getGroup(item.groupId)->items.back();
    if (top.specialItemType != SpecialItemType::Factory && top.specialItemType != SpecialItemType::AnimalFactory)
        return true;
    const auto isBuilt = [this](MergePoint point) {
        return MergeRules::isBuildingConstructed(contentOf(gameRunner->getCell(point)));
    };
    // A factory whose construction isn't finished doesn't count, so its pieces can still be
    // offered.
    return gameRunner->tableController->getItemsCountWithMatchingConditions(top.serializeId(), isBuilt) == 0;
}

// Of the candidates that were offered before, only those that were offered least stay.
void BubbleExtension::removeWithMinAppearanceCount(Candidates& candidates) const
{
    int fewest = std::numeric_limits<int>::max();
    for (const MergeItem* item : candidates)
        if (itemBubbleAppearanceMap.contains(item)) fewest = std::min(fewest, itemBubbleAppearanceMap.at(item));
    // With A offered twice, B once and C not yet, A goes while B and C stay. If none has an entry,
    // nothing is removed.
    std::erase_if(candidates, [&](const MergeItem* item) {
        return itemBubbleAppearanceMap.contains(item) && itemBubbleAppearanceMap.at(item) > fewest;
    });
}

}
