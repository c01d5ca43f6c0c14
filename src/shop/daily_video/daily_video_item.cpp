/*
 * Fills one prize card of the daily video overview and makes its info button open the list of that
 * prize's items.
 */
#include "shop/daily_video/daily_video_item.h"

#include "data/translations/translation.h"
#include "shell/widgets/gg_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/daily_video/daily_video_info_pop_up_route.h"

namespace quarrytide {

void DailyVideoItem::init(StatusLayout status, const Own<Picture>& sprite, int index, const std::string& tableId)
{
    layout->setState(status);
    icon->picture = sprite;
    // index and tableId are captured by value, because taps come after init has returned.
    infoButton->signalOnClick.AddListener(this, [index, tableId] {
        DailyVideoInfoPopUpRoute::startRoute(
            GameScene::activeScene(), {}, {index, Translation::_("Daily Bonus Info"), tableId});
    });
}

}
