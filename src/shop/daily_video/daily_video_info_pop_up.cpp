/*
 * Shows the items that one prize of the daily video brings, looked up by the prize's index and its
 * table.
 */
#include "shop/daily_video/daily_video_info_pop_up.h"

#include "board/controllers/order_status.h"
#include "engine/ui/panel.h"
#include "popups/pieces/required_item.h"
#include "shell/layouts/place.h"
#include "shop/daily_video/daily_video_rewards.h"

namespace quarrytide {

Task<bool> DailyVideoInfoPopUp::createPopUp(Ref<GameScene> parent, Params params, Fill<DailyVideoInfoPopUp> callback)
{
    return show<DailyVideoInfoPopUp>(parent, initThen(callback, params));
}

void DailyVideoInfoPopUp::init(const Params& params)
{
    popUpTile->setText(params.popUpTile);
    uiScrollViewPanel->depth = myDepth + 1;
    // The old children go first, so that the table lists this prize's items alone. The refresh
    // comes last, once the new ones are in place.
    table->object()->destroyChildren();
    RequiredItem::InstantiateItems(table->object(),
        DailyVideoRewards::getItemRewardsByIndex(params.currentPrizeIndex, params.tableId), OrderStatus::ItemQuantity);
    ListParts{uiScrollView, table}.refresh();
}

}
