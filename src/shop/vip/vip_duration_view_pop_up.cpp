/*
 * Opens the pop-up with a countdown to the given end of VIP, and hides it when the time is up.
 */
#include "shop/vip/vip_duration_view_pop_up.h"

#include "engine/scene/scene_object.h"
#include "shell/widgets/backward_timer.h"

namespace quarrytide {

void VipDurationViewPopUp::showPopUp(Ref<GameScene> parent, BackendTime vipTime, Fill<VipDurationViewPopUp> callback)
{
    openPopUp<VipDurationViewPopUp>(parent, [=](Ref<VipDurationViewPopUp> popUp) {
        // Runs before initTimer(), so the caller gets the pop-up while its countdown hasn't been
        // started yet.
        if (callback) callback(popUp);
        popUp->initTimer(vipTime);
    });
}

// The end of a subscription that was just bought isn't known yet.
void VipDurationViewPopUp::initTimer(BackendTime vipTime)
{
    timer->object()->setActive(vipTime.isTimeSet());
    timer->startTimer(vipTime);
    timer->signalOnTimeUp.subscribe(object()->getOrAddComponent<RootSubjectContext>(), [this] { hide(); });
}

}
