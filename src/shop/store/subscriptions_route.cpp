/*
 * Passes the scenes' requests on to the subscription manager and keeps no state of its own.
 */
#include "shop/store/subscriptions_route.h"

#include "shell/scenes/busy_sign.h"
#include "shell/scenes/game_scene.h"
#include "shop/store/subscriptions_core_manager.h"

namespace quarrytide {

void SubscriptionsRoute::miniRoute(Ref<GameScene>, MiniRouteParams&)
{
    SubscriptionsCoreManager::Instance().processPendingSubscriptions();
}

Task<> SubscriptionsRoute::restorePurchases()
{
    // Lives in the coroutine's frame, so it stays until the awaited restore has ended.
    const BusySign busy(GameScene::activeScene());
    co_await SubscriptionsCoreManager::Instance().restorePurchases();
}

}
