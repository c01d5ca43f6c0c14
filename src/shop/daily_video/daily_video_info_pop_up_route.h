#pragma once

#include "runtime/routes/call_after.h"
#include "shop/daily_video/daily_video_info_pop_up.h"

namespace quarrytide {

struct DailyVideoInfoPopUpRoute {
    // Shows the items of one prize. The callback, which may be none, hears once that the pop-up has gone.
    static void startRoute(Ref<GameScene> scene, std::function<void()> callback, DailyVideoInfoPopUp::Params params)
    {
        forget(callAfter(DailyVideoInfoPopUp::createPopUp(scene, std::move(params)), std::move(callback)));
    }
};

}
