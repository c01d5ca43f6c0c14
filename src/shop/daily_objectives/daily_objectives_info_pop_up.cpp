/*
 * Opens the explanation of the daily objectives, one at a time, and closes it with its button.
 */
#include "shop/daily_objectives/daily_objectives_info_pop_up.h"

#include "engine/core/per_run.h"
#include "shell/widgets/gg_button.h"

namespace quarrytide {

void DailyObjectivesInfoPopUp::init()
{
    closeButton->signalOnClick.AddListener(this, &PopUp::hide);
}

void DailyObjectivesInfoPopUp::createPopUp(Ref<GameScene> parent)
{
    static PerRun<Task<bool>> lastShowing;
    // The first check covers the first call, when there is no task to ask yet.
    if (*lastShowing && !lastShowing->done()) return;
    *lastShowing = show<DailyObjectivesInfoPopUp>(parent, [](Ref<DailyObjectivesInfoPopUp> popUp) { popUp->init(); });
}

}
