#include "popups/market/market_route.h"

#include "board/game/merge_game_runner.h"
#include "board/tables/i_merge_table_controller.h"
#include "economy/rewards/crystals_payment.h"
#include "engine/core/waits.h"
#include "features/delivery/object_delivery_controller.h"
#include "popups/market/market_pop_up.h"
#include "runtime/util/scope_exit.h"
#include "services/analytics/new_analytics_manager.h"
#include "services/pushes/push_notifications_manager.h"
#include "shell/widgets/gg_button.h"
#include "shop/market/in_game_purchase_route.h"
#include "shop/market/limited_offer.h"
#include "shop/market/purchases_history_manager.h"
#include "world/composition/merge_world_scene_base.h"
#include "world/composition/world_icon_storage.h"

#include <utility>

namespace quarrytide {

// ---- Opening and ending -------------------------------------------------------------------------------------------

Own<MarketRoute> MarketRoute::startRoute(
    PurchaseReferer referer, ItemsTabs tab, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd, bool autoClose)
{
    const Ref<MergeGameRunner> runner = MergeWorldSceneBase::getGameRunnerFromActiveScene();
    if (!runner) return {};

    const auto route = make<MarketRoute>();
    route->referer = std::move(referer);
    route->eventInfo = std::move(eventInfo);
    route->onRouteEnd = std::move(onRouteEnd);
    route->autoClose = autoClose;
    route->gameRunner = runner;
    route->delivery = runner->tableController->objectDeliveryController();
    forget(route->run(GameScene::activeScene(), tab));
    NewAnalyticsManager::Instance().logShopOpened(GameShopType::GameStore, enumName(tab));
    return route;
}

// The pop-up ends its newest route when it begins to close. Older routes end here, and so do all of a lost pop-up.
Task<> MarketRoute::run(Ref<GameScene> onScene, ItemsTabs tab)
{
    const bool hasClosed =
        co_await MarketPopUp::createPopUp(this, onScene, [this](Ref<MarketPopUp> popUp) { initButtons(popUp); }, tab);
    if (!hasClosed) {
        itemWasBought = false; // The caller must not go on in a scene that is gone.
        delivery->sendToWaiting = false; // What waits comes out at the next start of the table.
    }
    callCallback();
    onMarketInitialized.set();
}

void MarketRoute::initButtons(Ref<MarketPopUp> popUp)
{
    connectedPopUp = popUp;
    popUp->loaded();
    const auto bind = [popUp](const Ref<GGButton>& button, ItemsTabs tab) {
        button->signalOnClick.AddListener(popUp, [popUp, tab] { popUp->onClickedTab(tab); });
    };
    bind(popUp->banknotesButton, ItemsTabs::Banknotes);
    bind(popUp->ingredientsButton, ItemsTabs::Ingredients);
    bind(popUp->chestButton, ItemsTabs::Chest);
    bind(popUp->specialButton, ItemsTabs::Special);
    bind(popUp->bundlesButton, ItemsTabs::Bundles);
    onMarketInitialized.set();
}

void MarketRoute::callCallback()
{
    if (const auto callback = std::exchange(onRouteEnd, nullptr)) callback(itemWasBought);
}

ObjectDeliveryController& MarketRoute::deliveryController() const
{
    return *delivery;
}

void MarketRoute::sendPurchasedItemsToTable()
{
    delivery->sendToWaiting = false;
    delivery->sendWaitingItemsToTable();
}

// ---- Buying -------------------------------------------------------------------------------------------------------

void MarketRoute::startInnerPurchase(Own<LimitedOffer> offer)
{
    if (connectedPopUp->animationStarted || connectedPopUp->hideStarted()) return;
    if (!eventInfo) eventInfo = make<InGameEventInfo>();
    nativeRouteStartedFrom = connectedPopUp->currentTab.value();

    const auto self = ownOf(*this);
    const int left = offer->getQuantityLeft();
    const auto purchase = make<InGamePurchaseRoute>(offer, referer, eventInfo);
    forget(purchase->startInGamePurchase([self, offer, left] { return self->canProcess(*offer, left); },
        [self, offer] { return self->postTransaction(offer); }, [self](bool result) { self->itemBought(result); }));
}

// Only an offer for coins can be left behind: the market shows its banknotes until it is closed. The offer is sold then
// if the player has gone back to its tab, and hasn't bought it by hand. From another tab the market opens again where
// the player was, and the caller waits for that one.
bool MarketRoute::canProcess(const LimitedOffer& offer, int quantityAtTap)
{
    if (offer.paymentCurrency != PaymentCurrency::Coins) return true;
    if (!connectedPopUp || offer.getQuantityLeft() < quantityAtTap) return false;
    if (connectedPopUp->currentTab.value() == nativeRouteStartedFrom) return true;
    if (startRoute(referer, nativeRouteStartedFrom, eventInfo, onRouteEnd, false)) onRouteEnd = nullptr;
    return false;
}

// The goods are credited by now. The offer is counted before their flight, which a new log-in or a kill may cut short.
Task<> MarketRoute::postTransaction(Own<LimitedOffer> offer)
{
    offer->postTransaction();
    if (connectedPopUp) connectedPopUp->canBeClosed = false;
    const ScopeExit landed([this] {
        if (connectedPopUp) connectedPopUp->canBeClosed = true;
    });
    if (connectedPopUp) co_await connectedPopUp->showFlyAnimation(*offer, *gameRunner->worldIconStorage);
}

void MarketRoute::itemBought(bool result)
{
    if (result) itemWasBought = true;
    if (!connectedPopUp || connectedPopUp != MarketPopUp::activePopUp()) return;
    if (autoClose)
        connectedPopUp->closeAfterPurchase();
    else
        connectedPopUp->refreshInstantiatedOffers();
}

// ---- The period of the limited offers -----------------------------------------------------------------------------

// The rows stay as they are while goods fly from one of them.
Task<> MarketRoute::refreshMarket(int crystalsCost)
{
    constexpr double doubleTapMilliseconds = 600;
    if (connectedPopUp->animationStarted || connectedPopUp->hideStarted()) co_return;
    if (std::exchange(isRefreshing, true)) co_return;
    const ScopeExit done([this] { isRefreshing = false; });

    const CrystalsPayment price{crystalsCost, {RefererCategory::Market, MARKET_REFRESH_PRODUCT_ID}, eventInfo};
    if (!co_await CrystalsPayment::pay(price, [] { return true; })) co_return; // The next visit finds the new stock.
    onMarketRefreshed();
    co_await delay(doubleTapMilliseconds);
}

void MarketRoute::onMarketRefreshed()
{
    constexpr auto pushIdChest = NotificationsInfoHolder::PUSH_ID_FREE_CHEST;
    PurchasesHistoryManager& history = PurchasesHistoryManager::Instance();
    PushNotificationsManager::cancelNotification(pushIdChest);
    history.setPurchasesRefreshTime();
    if (const BackendTime next = history.getNextMarketRefreshTime(); next.isTimeSet())
        PushNotificationsManager::scheduleSimpleNotification(pushIdChest, next, NotificationsInfoHolder::freeChestInfo);
    if (connectedPopUp) connectedPopUp->onClickedTab(connectedPopUp->currentTab.value());
}

}
