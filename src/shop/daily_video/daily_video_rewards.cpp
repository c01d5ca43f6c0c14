/*
 * Builds the prizes of the daily videos and looks them up by index. getRewardsByIndex makes the
 * whole set anew for a table and returns one entry, and getItemRewardsByIndex flattens that entry
 * into a list of items.
 */
#include "shop/daily_video/daily_video_rewards.h"

#include "backend/config/remote_config.h"
#include "board/model/merge_item.h"
#include "catalogue/item_groups.h"

#include <utility>

namespace quarrytide {

namespace {
TransactionBenefit getPrize(const std::vector<MergeItemQuantity>& items, const std::string& tableId)
{
    TransactionBenefit prize;
    for (const MergeItemQuantity& item : items) BonusGiftExtensions::addMergeItem(prize, item, tableId);
    return prize;
}
}

int DailyVideoRewards::prizeSetIndex()
{
    return RemoteConfig::getInt("progressiveRewardedVideo", "prizeSet", 1);
}

DailyVideoRewards::PrizeSet DailyVideoRewards::getLegacyPrizeSet(const std::string& tableId)
{
    // The energy item depends on the table, so the sets can't be shared constants.
    const std::string energy = energyItemOf(tableId);
    // The position in this array is the video's index. It needs as many entries as
    // DAILY_VIDEO_MAX_COUNT, or the videos past its end would find no prize.
    const std::vector<MergeItemQuantity> itemsOfVideos[] = {
        {{energy + ":1", 1}, {"banknotes-item:1", 1}},
        {{energy + ":1", 2}, {"banknotes-item:2", 1}},
        {{energy + ":1", 3}, {"banknotes-item:2", 1}, {"gold-item:1", 1}},
        {{energy + ":3", 1}, {"tape-item:0", 1}, {"gold-item:1", 1}},
        {{"ingredient-chest:0", 1}, {"tape-item:0", 1}, {"gold-item:1", 2}},
    };

    PrizeSet prizes;
    for (const auto& items : itemsOfVideos) prizes.push_back(getPrize(items, tableId));
    return prizes;
}

std::optional<TransactionBenefit> DailyVideoRewards::getRewardsByIndex(int index, const std::string& tableId)
{
    // Any value other than 2 falls back to the legacy set.
    const PrizeSet prizes = prizeSetIndex() == 2 ? getNewPrizeSet(tableId) : getLegacyPrizeSet(tableId);
    // The signed index is compared with an unsigned size without a conversion. With five prizes, 4
    // passes and 5 gives nothing.
    if (index < 0 || std::cmp_greater_equal(index, prizes.size())) return {};
    return prizes[static_cast<size_t>(index)];
}

std::vector<const MergeItem*> DailyVideoRewards::getItemRewardsByIndex(int index, const std::string& tableId)
{
    const auto prize = getRewardsByIndex(index, tableId);
    if (!prize) return {};
    std::vector<const MergeItem*> items;
    // An amount of 2 puts the same pointer in twice. Index 4 gives four pointers: one chest, one
    // tape and two gold. The list doesn't own the items.
    for (const MergeItemBenefit& entry : prize->mergeItems)
        items.insert(items.end(), static_cast<size_t>(entry.amount), &*entry.item());
    return items;
}

}
