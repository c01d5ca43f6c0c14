/*
 * Works out whether the player is a VIP from two sources, the status of the "vip" subscription and
 * the grant for a watched video, and sets the bonuses of the active tables to match. Status
 * changes, purchases, trials and endIfRunOut() all switch VIP through setIsVipActive(). A bought
 * subscription that the backend hasn't reported yet is remembered in isPurchaseUnreported, which
 * stands in for a valid status until one arrives.
 */
#include "shop/vip/vip_manager_logic.h"

#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/player/merge_api.h"
#include "board/controllers/i_energy_controller.h"
#include "board/controllers/i_workers_controller.h"
#include "board/tables/merge_tables_manager.h"
#include "economy/energy/energy_manager.h"
#include "features/workers/workers_manager.h"
#include "shop/records/shop_actions.h"
#include "shop/store/subscriptions_core_manager.h"
#include "tutorials/board/merge_tutorials_logic.h"

#include <algorithm>
#include <utility>

namespace quarrytide {

namespace {

Own<VipInfo> storedVipInfo()
{
    return Api::Instance().currentPlayer()->coreData->vipInfo;
}

void saveVipInfo(const Own<VipInfo>& info)
{
    ApiPendingActions::addAction(make<SaveVipPendingAction>(info));
}

// Tables without an energy controller are passed over. An amount of 0 is how VIP's end takes the
// bonus away.
void setExtraEnergy(int amount)
{
    for (const std::string& tableId : MergeTablesManager::Instance().activeTableIds())
        if (const auto energy = EnergyManager::Instance().tryGetEnergyController(tableId))
            energy->setExtraEnergy("vip_extra_energy", amount);
}

void setExtraWorkers(int amount)
{
    for (const std::string& tableId : MergeTablesManager::Instance().activeTableIds())
        if (const auto workers = WorkersManager::Instance().tryGetWorkerController(tableId))
            workers->setExtraWorkers("vip_extra_worker", amount);
}

}

VipManagerLogic::VipManagerLogic()
    : subscriptionStatus(SubscriptionsCoreManager::Instance().getSubscriptionStatus("vip"))
    , vipInfo(storedVipInfo())
{
}

void VipManagerLogic::made()
{
    const Ref<ISubjectContext> logIn = &MergeApi::ManagersContext();
    // The listeners belong to the log-in's context and not to this object, so they test this
    // reference before they use it.
    const Ref self = this;
    subscriptionStatus.subscribe(logIn, [self](const PlayerActiveSubscription& status) {
        if (self) self->onSubscriptionChange(status);
    });
    isVipActive.subscribe(logIn, [self](bool vipActive) {
        if (self) self->onVipEnds(vipActive);
    });
    // Counts a video's grant that still runs from the stored record. The listener above looks at
    // the subscription alone.
    setIsVipActive(isAnyVipActive());
}

BackendTime VipManagerLogic::getEndTime() const
{
    const BackendTime paidUntil = subscriptionStatus.value().validUntil;
    // While a grant runs, the later end counts: with 10 minutes of it left and 3 days of a
    // subscription, the result is the subscription's end. A grant that is over has no say.
    return isRvActive() ? std::max(vipInfo->endTime(), paidUntil) : paidUntil;
}

void VipManagerLogic::setIsVipActive(bool value)
{
    isVipActive.setValue(value);
    // Both amounts are read from the flag and not from the argument, so the bonuses match the flag
    // as it stands by now.
    setExtraEnergy(isVipActive.value() ? EXTRA_ENERGY : 0);
    setExtraWorkers(isVipActive.value() ? EXTRA_WORKERS : 0);
}

void VipManagerLogic::addTrialVip()
{
    // A new grant replaces the old one instead of adding to it: with a grant until 12:30, a video
    // watched at 12:10 moves the end to 12:40, not to 13:00.
    vipInfo = make<VipInfo>();
    vipInfo->startTime = BackendTime::Now();
    vipInfo->duration = VIDEO_GRANT;
    // Also saves the record, so it comes after the start and the duration are filled in.
    setRvWatched();
    setIsVipActive(true);
}

void VipManagerLogic::onSubscriptionBought()
{
    // If the status is valid already, there is no report to wait for.
    isPurchaseUnreported = !subscriptionStatus.value().isValid();
    setIsVipActive(true);
    setRvWatched();
}

void VipManagerLogic::endIfRunOut()
{
    // Just after a purchase neither source may be valid yet. Without the second test VIP would be
    // switched off before the report comes.
    if (!isAnyVipActive() && !isPurchaseUnreported) setIsVipActive(false);
}

void VipManagerLogic::setRvWatched()
{
    vipInfo->rvWatched = true;
    saveVipInfo(vipInfo);
}

bool VipManagerLogic::isRvVipRecentlyFinished() const
{
    // A grant that ended at 12:00:00 counts until just before 12:01:00. While it still runs the
    // difference is negative, and so below the limit as well.
    return BackendTime::Now().timeSince(vipInfo->endTime()) < durationOffset;
}

// After a taste of VIP, an arrow shows where there is more of it.
void VipManagerLogic::onVipEnds(bool vipActive)
{
    // The exchange stands last, so the arrow's only turn isn't used up by a call that shows
    // nothing.
    if (vipActive || !isRvVipRecentlyFinished() || std::exchange(arrowShown, true)) return;
    MergeTutorialsLogic::showCrystalsArrow();
}

void VipManagerLogic::onSubscriptionChange(const PlayerActiveSubscription& activeSubscription)
{
    // The end of an earlier subscription may be noticed only after the player has bought the next one.
    if (!activeSubscription.isValid()) return setIsVipActive(isPurchaseUnreported);
    // The report has come, so from now on an invalid status switches VIP off.
    isPurchaseUnreported = false;
    vipInfo = storedVipInfo();
    setIsVipActive(true);
    saveVipInfo(vipInfo);
}

}
