/*
 * Answers requests for an item's pictures in two steps: first the item's group is found, through a
 * cache, and then the group is asked for the level. The public getters differ only in the question
 * they pass to lookUp, which does the logging for them.
 */
#include "world/board_view/all_merge_items_rendering.h"

#include "board/model/merge_item.h"
#include "engine/core/log.h"

namespace quarrytide {

namespace {
constexpr auto noSprite = "Can't find sprite for level ";
constexpr auto noSpriteParameters = "Can't find spriteParameters for level ";
}

Ref<MergeItemGroupConfig> AllMergeItemsRendering::getGroupConfig(const std::string& groupId)
{
    if (const auto known = groupsCache.find(groupId); known != groupsCache.end()) return known->second;
    const Template* group = itemGroups.dictionary.get(groupId);
    // A miss is stored as null and found again by the search above. A group added to the
    // dictionary after that would therefore stay unknown to this object.
    return groupsCache[groupId] = group ? group->component<MergeItemGroupConfig>() : nullptr;
}

Ref<MergeItemGroupConfig> AllMergeItemsRendering::getGroup(const MergeItem& item)
{
    const auto group = getGroupConfig(item.groupId);
    // A cached miss is logged again at each request.
    if (!group) logException("Can't find MergeItemGroup " + item.groupId);
    return group;
}

template <class Ask>
auto AllMergeItemsRendering::lookUp(const MergeItem& item, const char* complaint, const Ask& ask)
{
    const auto group = getGroup(item);
    // Without a group the question is not asked at all. The log then gets two messages, one from
    // getGroup and the complaint below.
    const auto found = group ? ask(*group) : nullptr;
    if (!found) logException(complaint + item.serializeId());
    return found;
}

Own<Picture> AllMergeItemsRendering::getSpriteForItem(const MergeItem& item)
{
    return lookUp(item, noSprite, [&](const auto& group) { return group.getSpriteForLevel(item.level); });
}

const SpritesParameters* AllMergeItemsRendering::getSpriteParametersForItem(const MergeItem& item)
{
    return lookUp(
        item, noSpriteParameters, [&](const auto& group) { return group.getSpriteParamsForLevel(item.level); });
}

const SpritesParameters* AllMergeItemsRendering::getMarketSpriteParametersForItem(const MergeItem& item)
{
    return lookUp(
        item, noSpriteParameters, [&](const auto& group) { return group.getMarketSpriteParamsForLevel(item.level); });
}

Own<Picture> AllMergeItemsRendering::getBoardSpriteForItem(const MergeItem& item)
{
    return lookUp(item, noSprite, [&](const auto& group) {
        const SpritesParameters* parameters = group.getSpriteParamsForLevel(item.level);
        // A missing level and a level without a board picture both end as null, and so bring the
        // same complaint.
        return parameters ? parameters->boardSprite : nullptr;
    });
}

Own<Picture> AllMergeItemsRendering::getSpriteForSubItem(const MergeItem& item, int subLevel)
{
    return lookUp(item, "Can't find sub sprite for level ",
        [&](const auto& group) { return group.getSpriteForSubItem(item.level, subLevel); });
}

}
