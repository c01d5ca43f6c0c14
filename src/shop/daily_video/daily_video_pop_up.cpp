/*
 * Fills the overview of the day's prizes from one set of Params. init stores them, and then the
 * cards and the count are drawn from that copy, so an open pop-up doesn't follow later changes of
 * the count.
 */
#include "shop/daily_video/daily_video_pop_up.h"

#include "data/translations/translation.h"
#include "engine/ui/table.h"
#include "shell/widgets/candy_label.h"
#include "shop/daily_video/daily_video_manager.h"
#include "world/composition/world_icon_storage.h"

#include <fmt/format.h>

namespace quarrytide {

Task<bool> DailyVideoPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<DailyVideoPopUp> callback)
{
    return show<DailyVideoPopUp>(parent, initThen(callback, params));
}

void DailyVideoPopUp::init(Params newParams)
{
    // This must come first, because the calls below read the member.
    params = std::move(newParams);
    popUpTile->setText(Translation::_(params.popUpTile));
    initBonuses();
    initItemsQuantity();
}

void DailyVideoPopUp::initBonuses() const
{
    // Old cards go first, so that a second init doesn't add five more.
    dailyVideoItemsTable->object()->destroyChildren();
    for (int index = 0; index < DailyVideoManager::DAILY_VIDEO_MAX_COUNT; ++index)
        dailyVideoItem.instantiate<DailyVideoItem>(dailyVideoItemsTable->object())
            ->init(getBonusStatus(index), getBonusSprite(index), index, params.tableId);
    // The table is arranged once, after the last card is in.
    dailyVideoItemsTable->reposition();
}

void DailyVideoPopUp::initItemsQuantity() const
{
    itemsQuantity->setText(fmt::format("{}/{}", params.currentPrizeIndex, DailyVideoManager::DAILY_VIDEO_MAX_COUNT));
}

DailyVideoItem::StatusLayout DailyVideoPopUp::getBonusStatus(int index) const
{
    using enum DailyVideoItem::StatusLayout;
    // With two videos watched, indexes 0 and 1 are Completed, 2 and 3 are Available, and 4 is
    // AvailableLast. With five watched, index 4 is CompletedLast.
    const bool isEarned = index < params.currentPrizeIndex;
    if (index == DailyVideoManager::DAILY_VIDEO_MAX_COUNT - 1) return isEarned ? CompletedLast : AvailableLast;
    return isEarned ? Completed : Available;
}

Own<Picture> DailyVideoPopUp::getBonusSprite(int index) const
{
    // The icons are keyed by the index as text, "0" to "4", as in the market's row.
    return params.worldIconStorage->bonusIconStorage.getIcon(std::to_string(index));
}

}
