#pragma once

#include "runtime/routes/call_after.h"
#include "shop/daily_video/daily_video_info_pop_up.h"

namespace quarrytide {

struct DailyVideoInfoPopUpRoute {
    // Shows the items of one prize. The callback, which may be none, hears once that the pop-up has gone.
    static void startRoute(Ref<GameScene> scene, std::function<void()> callback, DailyVideoInfoPopUp::Params params)
    {
        const auto fill = [params = std::move(params)](Ref<DailyVideoInfoPopUp> popUp) { popUp->init(params); };
        forget(callAfter(PopUp::show<DailyVideoInfoPopUp>(scene, fill), std::move(callback)));
    }
};

}
