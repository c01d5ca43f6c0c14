/*
 * Runs a visit to the crystals shop, from opening the pop-up through its purchases to the answer
 * for the caller. startRoute either takes over the open shop or makes a new route, and a tapped
 * row comes back through startRealMoneyPurchaseRoute and itemBought. Closing, auto-closing and the
 * end of the awaited pop-up all lead to onRouteEnded. It takes the callback out before calling it,
 * so a later arrival finds none.
 */
#include "shop/crystals/crystals_route.h"

#include "board/game/merge_game_runner.h"
#include "services/analytics/new_analytics_manager.h"
#include "shop/crystals/crystals_market_pop_up.h"
#include "shop/payments/payment_route.h"
#include "shop/store/in_app_product.h"
#include "world/composition/merge_world_scene_base.h"

#include <utility>

namespace quarrytide {

namespace {
PerRun<Ref<CrystalsRoute>> activeCrystalsRoute;
}

bool CrystalsRoute::startRoute(
    PurchaseReferer referer, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd, bool autoClose)
{
    const Ref<MergeGameRunner> runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!runner) return false;

    const Ref<CrystalsRoute> active = *activeCrystalsRoute;
    // A remembered route counts as open if it belongs to the current game runner and its pop-up is
    // not gone. Otherwise a new route is made.
    const bool isOpen = active && active->gameRunner == runner && !active->connectedPopUp.isGone();
    const Own<CrystalsRoute> route = isOpen ? active.own() : make<CrystalsRoute>();
    route->referer = std::move(referer);
    route->eventInfo = std::move(eventInfo);
    route->autoClose = autoClose;
    // The new callback is in place before the earlier one runs. A new route has no earlier
    // callback, so nobody is called.
    if (const auto earlierCaller = std::exchange(route->onRouteEnd, std::move(onRouteEnd))) earlierCaller(false);
    if (isOpen) return true;

    // The runner must be set before the pop-up is shown, because the pop-up takes its sprites from
    // it.
    route->gameRunner = runner;
    *activeCrystalsRoute = route;
    forget(route->showEnergyMarketPopUp(GameScene::activeScene()));
    return true;
}

Task<> CrystalsRoute::showEnergyMarketPopUp(Ref<GameScene> scene)
{
    const bool hasClosed = co_await CrystalsMarketPopUp::createPopUp(
        this, scene, [this](Ref<CrystalsMarketPopUp> popUp) { onPopUpOpened(popUp); });
    if (!hasClosed) itemWasBought = false; // The caller must not go on in a scene that is gone.
    onRouteEnded();
}

void CrystalsRoute::onPopUpOpened(Ref<CrystalsMarketPopUp> popUp)
{
    connectedPopUp = popUp;
    popUp->signalOnClose.AddListener(this, &CrystalsRoute::onRouteEnded);
    // The rows are built after connectedPopUp is set, since a tap on one of them uses it.
    popUp->loaded();
    NewAnalyticsManager::Instance().logShopOpened(GameShopType::Crystals, "");
}

void CrystalsRoute::startRealMoneyPurchaseRoute(Own<InAppProduct> realMoneyProduct)
{
    // The exchange marks the purchase as running and tells whether one was running before, so a
    // second tap during a payment is ignored. When hiding has started, the mark is not touched.
    if (connectedPopUp->hideStarted() || std::exchange(isBuying, true)) return;
    if (!eventInfo) eventInfo = make<InGameEventInfo>();
    PaymentRoute::Params params(PaymentParams(referer.referer, ""), eventInfo);
    params.product = std::move(realMoneyProduct);
    // The callback holds an owning reference, which keeps the route alive until the payment
    // answers.
    GameScene::activeScene()->paymentRoute().startPaymentRoute(std::move(params), [self = ownOf(*this)](bool result) {
        self->isBuying = false;
        self->itemBought(result);
    });
}

void CrystalsRoute::itemBought(bool result)
{
    if (!connectedPopUp) return;
    // A success sticks: if a second purchase then fails, the caller still hears true.
    if (result) itemWasBought = true;
    if (!autoClose) return connectedPopUp->refreshInstantiatedOffers();
    connectedPopUp->hide();
    onRouteEnded();
}

// The route steps down first, because its caller may open the shop again.
void CrystalsRoute::onRouteEnded()
{
    // A newer route may have taken the place already. An old one that ends late must not clear it.
    if (activeCrystalsRoute->get() == this) *activeCrystalsRoute = nullptr;
    if (const auto callback = std::exchange(onRouteEnd, nullptr)) callback(itemWasBought);
}

}
