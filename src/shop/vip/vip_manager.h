#pragma once

#include "engine/core/task.h"
#include "runtime/app/manager.h"
#include "runtime/app/signal.h"
#include "shop/vip/vip_manager_logic.h"

#include <string>

namespace quarrytide {

struct InGameEventInfo;

// VIP gives more energy and one more worker on both islands, for a subscription or for half an hour after a video. It
// exists only where the store sells subscriptions. The manager outlives a new log-in, which gives it new rules.
class VipManager final : public Manager<VipManager> {
public:
    static constexpr auto WEEK_SUBSCRIPTION = "subscriptionvip", MONTH_SUBSCRIPTION = "subscriptionvip30";
    static constexpr bool trialVipAvailable = false;

    Own<VipManagerLogic> managerLogic; // None while VIP is unavailable.

    static bool isFeatureEnabled();
    static Own<InGameEventInfo> getInGameInfo();

    void init() override;
    bool isVipAvailable() const { return static_cast<bool>(managerLogic); }
    bool isVipActive() const { return managerLogic && managerLogic->isVipActive.value(); }
    bool canBeOffered() const; // The player has reached VIP's level, and is no VIP now.

    void addTrialVip();
    // The scene is busy meanwhile. The signal hears whether the store has sold the subscription.
    Task<> buyPremium(std::string subscriptionId, Signal<bool> signalOnPurchaseEnd = {});
};

}
