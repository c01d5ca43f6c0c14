/*
 * Opens the energy market on the active world scene, sells what is tapped in it, and tells the
 * caller once how it went. showMarket() creates the pop-up, whose setup callback connect() wires
 * the signals and has the rows built. A tapped row comes back through startInnerPurchase(), then
 * postTransaction() and callCallback(). Closing, hiding, buying and the lottery's end all lead to
 * report(), where only the first answer gets through.
 */
#include "popups/energy/energy_market_route.h"

#include "board/game/merge_game_runner.h"
#include "popups/energy/energy_purchase.h"
#include "popups/energy/energy_purchases_pop_up.h"
#include "services/analytics/analytics_manager.h"
#include "shop/market/in_game_purchase_route.h"
#include "tutorials/framework/tutorial_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

EnergyMarketRoute::EnergyMarketRoute(Ref<MergeGameRunner> gameRunner, PurchaseReferer referer,
    Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
    : gameRunner(gameRunner)
    , scene(GameScene::activeScene())
    , referer(std::move(referer))
    , eventInfo(std::move(eventInfo))
    , onRouteEnd(std::move(onRouteEnd))
{
}

Own<EnergyMarketRoute> EnergyMarketRoute::startRoute(
    PurchaseReferer referer, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
{
    return startRoute(std::move(referer), std::nullopt, std::move(eventInfo), std::move(onRouteEnd));
}

Own<EnergyMarketRoute> EnergyMarketRoute::startRoute(
    PurchaseReferer referer, OfferIds overrideOffers, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd)
{
    // The runner comes from the active scene, so there is none outside a merge world. The callback
    // is then dropped unheard.
    const auto runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!runner) return {};
    const auto route = make<EnergyMarketRoute>(runner, std::move(referer), std::move(eventInfo), std::move(onRouteEnd));
    // The task isn't awaited, so the caller may hold the route before the rows exist.
    // onEnergyMarketInitialized tells when they do.
    forget(route->showMarket(std::move(overrideOffers)));
    return route;
}

// ---- The pop-up -----------------------------------------------------------------------------------------------------

// A pop-up that hides ends the route through its signal, from which the lottery's ticket takes the listeners.
Task<> EnergyMarketRoute::showMarket(OfferIds overrideOffers)
{
    const bool hasHidden = co_await EnergyPurchasesPopUp::createPopUp(
        ownOf(*this), scene, std::move(overrideOffers), [this](Ref<EnergyPurchasesPopUp> popUp) { connect(popUp); });
    // After a normal opening connect() has set this already. This call covers a market that never
    // got as far as connect(), so that nobody waits for its rows in vain.
    onEnergyMarketInitialized.set();
    if (!hasHidden) report(false);
}

void EnergyMarketRoute::connect(Ref<EnergyPurchasesPopUp> popUp)
{
    connectedPopUp = popUp;
    popUp->signalOnClose.AddListener(this, &EnergyMarketRoute::onClose);
    // Closing may raise both signals. The second one finds the callback spent in report().
    popUp->signalOnHide.AddListener(this, &EnergyMarketRoute::onClose);
    // This must come before onLoadOffers(), because the lottery's row takes over the callback
    // stored here. The captured Own keeps the route alive until the lottery has answered.
    popUp->init([self = ownOf(*this)](bool result) { self->lotteryResult(result); });
    popUp->onLoadOffers();
    onEnergyMarketInitialized.set();
    NewAnalyticsManager::Instance().logShopOpened(GameShopType::Energy, "");
}

// When the market doesn't come back, the lottery's result is the route's.
void EnergyMarketRoute::lotteryResult(bool result)
{
    if (TutorialManager::isTutorialActive() || !scene) return report(result);
    // The market reopens with the full list at normal prices. Without a prize nothing is reported
    // yet, as the reopened market will answer when it closes.
    forget(showMarket(std::nullopt));
    if (result) report(true);
}

// ---- Buying ---------------------------------------------------------------------------------------------------------

void EnergyMarketRoute::startInnerPurchase(Own<EnergyPurchase> purchase)
{
    if (connectedPopUp->animationStarted || connectedPopUp->hideStarted()) return;
    if (!eventInfo) eventInfo = make<InGameEventInfo>();
    // The callbacks share ownership of the route, so it outlives a pop-up that is closed in the
    // middle of a purchase.
    const auto self = ownOf(*this);
    const auto attempt = make<InGamePurchaseRoute>(purchase, referer, eventInfo);
    forget(
        attempt->startInGamePurchase([] { return true; }, [self, purchase] { return self->postTransaction(purchase); },
            [self](bool result) { self->callCallback(result); }));
}

// The energy is credited by now. The video's cooldown starts before the flight, so that leaving can't skip it.
Task<> EnergyMarketRoute::postTransaction(Own<EnergyPurchase> purchase)
{
    // Set before the wait below: closing during the flight then makes onClose() report true,
    // although callCallback() hasn't run.
    hasSold = true;
    purchase->postTransaction();
    if (connectedPopUp && gameRunner)
        co_await connectedPopUp->showFlyAnimation(*purchase, *gameRunner->worldIconStorage);
}

void EnergyMarketRoute::callCallback(bool result)
{
    if (result) report(true);
    // The rows are refreshed after a failure too. The answer goes out first, and the market stays
    // open.
    if (connectedPopUp) connectedPopUp->refreshInstantiatedOffers();
}

void EnergyMarketRoute::report(bool result)
{
    // The callback is taken out before it is called, so a report made from inside it does nothing.
    // After a purchase, for example, the later onClose() finds no callback left.
    if (const auto callback = std::exchange(onRouteEnd, nullptr)) callback(result);
}

}
