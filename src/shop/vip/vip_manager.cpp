/*
 * Decides at init() whether VIP exists, and passes trials and purchases on to VipManagerLogic. A
 * purchase runs as a coroutine: the store answers first, then VIP begins, and the signal tells the
 * result last.
 */
#include "shop/vip/vip_manager.h"

#include "backend/config/game_config.h"
#include "backend/config/game_features.h"
#include "backend/player/api.h"
#include "economy/experience/experience_manager.h"
#include "services/analytics/in_game_event_info.h"
#include "shell/routes/game_story.h"
#include "shell/scenes/busy_sign.h"
#include "shell/scenes/game_scene.h"
#include "shop/store/subscriptions_core_manager.h"

namespace quarrytide {

bool VipManager::isFeatureEnabled()
{
    return GameFeatures::vipAccount;
}

Own<InGameEventInfo> VipManager::getInGameInfo()
{
    return make<InGameEventInfo>(InGameEventInfo{"VipSale", "premium-account"});
}

void VipManager::init()
{
    const bool canBeSold = GameConfig::isAvailibleSubscriptionByStore() && isFeatureEnabled();
    // Each call makes a new object or none, so the state of an earlier log-in, such as a purchase
    // that wasn't reported, isn't carried over.
    managerLogic = canBeSold ? make<VipManagerLogic>() : nullptr;
}

bool VipManager::canBeOffered() const
{
    return !isVipActive() && ExperienceManager::Instance().mainExperienceLevel() >= GameStory::VIP_LEVEL;
}

void VipManager::addTrialVip()
{
    if (managerLogic) managerLogic->addTrialVip();
}

Task<> VipManager::buyPremium(std::string subscriptionId, Signal<bool> signalOnPurchaseEnd)
{
    const BusySign busy(GameScene::activeScene());
    auto& store = SubscriptionsCoreManager::Instance();
    // Availability is tested first, so without VIP the store isn't asked and the result is false.
    const bool success =
        isVipAvailable() && (co_await store.buySubscriptionAsync(store.getSubscription(subscriptionId), "")).success;
    // In the middle of a new log-in there is no record. The next one brings the subscription.
    if (success && Api::Instance().currentPlayer()) managerLogic->onSubscriptionBought();
    // Invoked after a failure too, so that listeners can stop waiting either way.
    signalOnPurchaseEnd.Invoke(success);
}

}
