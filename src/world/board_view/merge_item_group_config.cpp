/*
 * Finds the pictures of an item group by level and answers null when there is none. The lookups
 * for the board and the market share one rule for high levels, and the market falls back on the
 * board's entry. The returned parameters point into the group's own lists, so they are valid only
 * until those lists change.
 */
#include "world/board_view/merge_item_group_config.h"

#include <algorithm>

namespace quarrytide {

namespace {
const SpritesParameters* entryOrLast(const std::vector<SpritesParameters>& list, int level)
{
    if (list.empty() || level < 0) return nullptr;
    // With three entries, level 2 takes the last one, and so does level 7.
    return level < std::ssize(list) ? &list[level] : &list.back();
}
}

const SpritesParameters* SpritesParameters::tryGetParams(int index, const std::vector<SpritesParameters>* list)
{
    if (!list || list->empty() || index < 0) return nullptr;
    // Unlike entryOrLast(), an index past the end takes the first entry: with three entries, index
    // 7 gives entry 0.
    return index < std::ssize(*list) ? &(*list)[index] : &list->front();
}

Own<Picture> SubItemSpritesConfig::getSpriteBySubLevel(int subLevel) const
{
    return subLevel >= 0 && subLevel < std::ssize(subItemSprites) ? subItemSprites[subLevel] : nullptr;
}

const SpritesParameters* MergeItemGroupConfig::getSpriteParamsForLevel(int level) const
{
    return entryOrLast(levelSpritesParameters, level);
}

Own<Picture> MergeItemGroupConfig::getSpriteForLevel(int level) const
{
    const SpritesParameters* parameters = getSpriteParamsForLevel(level);
    return parameters ? parameters->sprite : nullptr;
}

const SpritesParameters* MergeItemGroupConfig::getMarketSpriteParamsForLevel(int level) const
{
    const SpritesParameters* market = entryOrLast(marketSprites, level);
    // An entry without a picture counts as missing, so the market list may leave gaps for levels
    // that look as usual.
    return market && market->sprite ? market : getSpriteParamsForLevel(level);
}

Own<Picture> MergeItemGroupConfig::getSpriteForSubItem(int parentLevel, int subLevel) const
{
    // If two entries share a parent level, the first one is used.
    const auto found = std::ranges::find(subItemSprites, parentLevel, &SubItemSpritesConfig::parentLevel);
    return found == subItemSprites.end() ? nullptr : found->getSpriteBySubLevel(subLevel);
}

}
