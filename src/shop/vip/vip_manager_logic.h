#pragma once

#include "runtime/subjects/behavior_subject.h"
#include "shop/records/player_active_subscription.h"
#include "shop/records/vip_info.h"

namespace quarrytide {

// Whether the player is a VIP, for one log-in. It has no clock: the countdown on the HUD's level counter ends VIP.
class VipManagerLogic final : public Object {
public:
    static constexpr int EXTRA_ENERGY = 20, EXTRA_WORKERS = 1;
    static constexpr int64_t VIDEO_GRANT = 1'800'000; // Half an hour.
    static constexpr int64_t durationOffset = 60'000; // For so long a grant counts as just ended.

    VipManagerLogic();
    void made() override;

    BehaviorSubject<bool> isVipActive{false}; // Set it through setIsVipActive().
    const IBehaviorSubjectReadonly<PlayerActiveSubscription> subscriptionStatus;

    bool isRvActive() const { return vipInfo->endTime() >= BackendTime::Now(); } // A video's grant runs.
    bool isRvVipRecentlyFinished() const; // Also true while the grant runs.
    bool isAnyVipActive() const { return subscriptionStatus.value().isValid() || isRvActive(); }
    BackendTime getEndTime() const; // Unknown until the backend has reported a subscription that was just bought.

    void setIsVipActive(bool value); // Also gives every table its bonus, or takes it away.
    void addTrialVip();
    void onSubscriptionBought(); // VIP begins at once, before the backend has reported the subscription.
    void endIfRunOut();

private:
    void setRvWatched();
    void onSubscriptionChange(const PlayerActiveSubscription& activeSubscription);
    void onVipEnds(bool vipActive);

    Own<VipInfo> vipInfo;
    bool isPurchaseUnreported = false;
    bool arrowShown = false;
};

}
