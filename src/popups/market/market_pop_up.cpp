/*
 * Keeps one market window at a time and fills it with rows for the chosen tab. An opening either
 * builds the window or hands the one on screen to the new route, and a shared record makes
 * overlapping openings queue. Showing a tab first looks whether the purchase period has run out,
 * then rebuilds the rows from the catalogue and the special offers. Taps on the catalogue's rows
 * go to the connected route, which comes back here to refresh the rows or to close the window.
 */
#include "popups/market/market_pop_up.h"

#include "board/electors/i_electors_controller.h"
#include "board/game/merge_game_runner.h"
#include "board/model/merge_item.h"
#include "board/view/i_rendering_api.h"
#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "features/delivery/object_delivery_controller.h"
#include "popups/market/market_offer.h"
#include "popups/market/market_offers_container.h"
#include "runtime/subjects/subject_extensions.h"
#include "runtime/util/scope_exit.h"
#include "shell/tools/widget_toolkit_extensions.h"
#include "shell/tween/tween_manager.h"
#include "shell/widgets/backward_timer.h"
#include "shell/widgets/state_layout.h"
#include "shop/build_bundle/build_bundle_manager.h"
#include "shop/build_bundle/royal_bundle_one_row.h"
#include "shop/bundles/shop_bundle_definitions.h"
#include "shop/bundles/shop_bundle_one_row.h"
#include "shop/daily_deals/daily_deal_one_row.h"
#include "shop/daily_deals/daily_deals_definitions.h"
#include "shop/daily_video/daily_video_manager.h"
#include "shop/daily_video/daily_video_one_row.h"
#include "shop/market/i_market_routing.h"
#include "shop/market/offer_card.h"
#include "shop/market/purchases_history_manager.h"
#include "world/board_view/all_merge_items_rendering.h"
#include "world/board_view/market_sprite_container.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {
// The market that was asked for last.
struct MarketOpening {
    Ref<MarketPopUp> popUp;
    Task<> loading = finishedTask(); // Ends when the pop-up is filled, or has failed to open.
    // The result of show(). Callers that join an open market await this same task, so they get the
    // same answer.
    Task<bool> end;
};
PerRun<MarketOpening> lastMarket;
}

// ---- Opening ------------------------------------------------------------------------------------------------------

Ref<MarketPopUp> MarketPopUp::activePopUp()
{
    const Ref<MarketPopUp> popUp = lastMarket->popUp;
    // A closing market can still be on the screen, so the pointer alone isn't enough.
    return popUp && !popUp->isClosing && !popUp->hideStarted() ? popUp : nullptr;
}

// The wait is a loop because another waiter may resume first and start a loading of its own. From
// the last check to the storing of the new task nothing suspends, so two callers can't both open a
// market.
Task<bool> MarketPopUp::createPopUp(Ref<IMarketRouting> route, Ref<GameScene> parent, Fill<MarketPopUp> callback,
    ItemsTabs tab, std::optional<std::vector<std::string>> overrideOffers)
{
    while (!lastMarket->loading.done()) co_await lastMarket->loading;
    if (const auto open = activePopUp()) {
        // Copied before the hand-over, so that this caller waits for the market it joined, even if
        // the record moves on to a newer one.
        const Task<bool> end = lastMarket->end;
        open->retarget(route, tab);
        co_return co_await end;
    }

    const Completion<> loading;
    // Stored before the wait below, so that calls arriving while the old market closes queue
    // behind this one.
    lastMarket->loading = loading.task();
    if (lastMarket->popUp) co_await lastMarket->end; // The market that is closing leaves the screen first.
    // The tutorial's list has to be in place before the callback, because the route's callback
    // runs loaded(), which builds the first rows. From here on bought items wait in the delivery,
    // until the route's sendPurchasedItemsToTable() lets them out.
    const Task<bool> end = lastMarket->end = show<MarketPopUp>(parent, [=](Ref<MarketPopUp> popUp) {
        popUp->tutorialOffers = overrideOffers;
        popUp->canBeClosed = !overrideOffers;
        popUp->init(route, tab);
        route->deliveryController().sendToWaiting = true;
        if (callback) callback(popUp);
        loading.set();
    });
    const bool hasClosed = co_await end;
    // Needed when show() ends without having called back: the loading would stay open, and later
    // calls would wait for it forever.
    loading.set();
    co_return hasClosed;
}

void MarketPopUp::init(Ref<IMarketRouting> route, ItemsTabs tab)
{
    connectedRoute = route;
    gameRunner = route->gameRunner;
    spritesContainer = gameRunner->worldIconStorage->marketSprites;
    // None keeps the tab that is set, which is Banknotes in a new pop-up.
    if (tab != ItemsTabs::None) currentTab.setValue(tab);
    itemsScroll->depth = myDepth + 1;
    lastMarket->popUp = this;

    // The listener reads connectedRoute when it fires, so after a retarget() the newest route
    // sends the items.
    for (const auto& signal : {signalOnClose, signalOnHide})
        signal.AddListener(this, [this] { connectedRoute->sendPurchasedItemsToTable(); });
    // With a context of its own, the market can drop the timer's subscription when it closes,
    // without touching those of the game.
    context = SubjectExtensions::createChildContext(gameRunner->gameRunnerContext);
    refreshTimer->signalOnTimeUp.subscribe(context, [this] { connectedRoute->onMarketRefreshed(); });
}

void MarketPopUp::retarget(Ref<IMarketRouting> route, ItemsTabs tab)
{
    connectedRoute = route;
    // A route that joins doesn't get the callback that sets this link, and its purchases need it.
    // The tab buttons needn't be bound again, as they call the pop-up and not a route.
    route->connectedPopUp = this;
    // The rows hold the route they were made with, so they are rebuilt even if the tab stays the
    // same.
    onClickedTab(tab == ItemsTabs::None ? currentTab.value() : tab);
}

void MarketPopUp::loaded()
{
    if (tutorialOffers) refreshButton->setEnabled(false);
    onClickedTab(currentTab.value());
}

// ---- Closing ------------------------------------------------------------------------------------------------------

bool MarketPopUp::tryToClose()
{
    // A tutorial's market starts out barred. The route lifts the bar when the goods of a purchase
    // have landed.
    if (!canBeClosed) return false;
    beginClosing();
    return PopUp::tryToClose();
}

void MarketPopUp::closeAfterPurchase()
{
    beginClosing();
    // The route's callback has just run code of the caller, which may have removed the pop-up.
    if (exists()) hide();
}

// The route's caller may open the next market inside its callback.
void MarketPopUp::beginClosing()
{
    // Set before the callback: a market opened inside it must not find this one active and be
    // handed to it.
    isClosing = true;
    connectedRoute->callCallback();
    context->unsubscribeAll();
}

void MarketPopUp::destroyed()
{
    // There is no context if the pop-up goes before init() has run.
    if (context) context->unsubscribeAll();
    PopUp::destroyed();
}

// ---- Tabs ---------------------------------------------------------------------------------------------------------

void MarketPopUp::onClickedTab(ItemsTabs tab)
{
    // Stored first, because onMarketRefreshed() shows whatever currentTab holds by calling this
    // method again. That second run must find the period renewed, or the two would call each other
    // without end.
    currentTab.setValue(tab);
    refreshTimer->stopTimer();
    const PurchasesHistoryManager& history = PurchasesHistoryManager::Instance();
    if (history.purchasesLastRefresh() && history.purchasesCanBeRefreshed())
        return connectedRoute->onMarketRefreshed(); // It shows the tab again.

    showRefreshOffer();
    tabsLayout->setState(tab);
    instantiateOffersForTab(itemsGrid->object(), tab);
    // Building a row sets its texts and button but not its picture, so this pass has to follow.
    for (const auto& row : instantiatedOffers) row->setupSprite();
    OfferCard::arrangeShelf({uiScrollView, itemsGrid});
    checkAttention();
}

void MarketPopUp::showRefreshOffer()
{
    const auto lastRefresh = PurchasesHistoryManager::Instance().purchasesLastRefresh();
    // With no refresh on record, the countdown shows a whole cooldown from now.
    const BackendTime periodStart = lastRefresh ? lastRefresh->value() : BackendTime::BackendNow();
    refreshTimer->startTimer(
        periodStart + PurchasesHistoryManager::PURCHASES_REFRESH_COOLDOWN, TimeFormatType::FullDigits);
    // This runs each time a tab is shown. Without the removal, one tap after three tabs would ask
    // for three refreshes.
    refreshButton->signalOnClick.RemoveAllListeners();
    refreshButton->signalOnClick.AddListener(this, [this] { forget(connectedRoute->refreshMarket(REFRESH_COST)); });
}

void MarketPopUp::checkAttention() const
{
    if (!attentionsContainer.hasKey(ItemsTabs::Special)) return;
    const bool hasFreeChest =
        PurchasesHistoryManager::Instance().isFreeChestAvailable(gameRunner->currentPlayerLevel());
    attentionsContainer.get(ItemsTabs::Special)->setActive(hasFreeChest);
}

void MarketPopUp::animateScroll(float duration, Ref<SceneObject> target)
{
    // Stops an earlier scroll, so that two don't pull the view at once.
    manager->stopAllActions(scrollNode);
    const auto scroll = WidgetToolkitExtensions::tweenScrollHorizontalFor(duration, uiScrollView, target);
    manager->runAction(scrollNode, UTweenAction::Ease(Easing::EaseInOutBack(), scroll));
}

// ---- Rows ---------------------------------------------------------------------------------------------------------

void MarketPopUp::instantiateOffersForTab(const Ref<SceneObject>& container, ItemsTabs tab)
{
    container->destroyChildren();
    instantiatedOffers = MarketRowPiece::instantiateOffers(marketPiece, getOffers(tab), container, connectedRoute);
    addSpecialOffers(container, tab);
}

void MarketPopUp::addSpecialOffers(const Ref<SceneObject>& container, ItemsTabs tab)
{
    // Runs for every tab, not only for the one with the video.
    DailyVideoManager::Instance().onPopUpChange();
    if (tab == ItemsTabs::Bundles) {
        BuildBundleManager::Instance().updateBundleOffer();
        instantiatedOffers.push_back(
            RoyalBundleOneRow::instantiateRoyalBundle(royalBundleOneRow, container, connectedRoute));
        instantiatedOffers.push_back(DailyDealOneRow::instantiateDailyDeal(
            dailyDealOneRow, DailyDealsDefinitions::getDeal(), container, connectedRoute));
        const auto bundles = ShopBundleDefinitions::getBundles(gameRunner->currentTableId());
        for (const auto& row :
            ShopBundleOneRow::instantiateOffers(shopBundleOneRow, bundles, container, connectedRoute))
            instantiatedOffers.push_back(row);
    } else if (tab == ItemsTabs::Special) {
        if (const auto row = DailyVideoOneRow::instantiate(dailyVideoOneRow, container, gameRunner))
            instantiatedOffers.push_back(row);
    }
}

// The royal bundle is left out, so a refresh always rebuilds its tab and renews its offer.
size_t MarketPopUp::countSpecialOffers(ItemsTabs tab) const
{
    // Mirrors the row that addSpecialOffers() makes. If the video has ended since, 0 is compared
    // with the 1 row shown, and the tab is rebuilt.
    if (tab == ItemsTabs::Special) return DailyVideoManager::Instance().isDailyVideoActive() ? 1 : 0;
    if (tab != ItemsTabs::Bundles) return 0;
    const size_t deals = DailyDealsDefinitions::getDeal() ? 1 : 0;
    // With a deal and three bundles this gives 4, while the tab holds 5 rows with the royal one.
    return deals + ShopBundleDefinitions::getBundles(gameRunner->currentTableId()).size();
}

// Equal counts update the rows in place, with the offers they already hold. Another count rebuilds
// the tab, which also happens when a tutorial shows 2 of 6 offers.
void MarketPopUp::refreshInstantiatedOffers()
{
    const ItemsTabs tab = currentTab.value();
    if (catalogueOffers(tab).size() + countSpecialOffers(tab) != instantiatedOffers.size()) return onClickedTab(tab);
    for (const auto& row : instantiatedOffers) row->reAssignParams();
    checkAttention();
}

std::vector<Own<MarketOffer>> MarketPopUp::catalogueOffers(ItemsTabs tab) const
{
    return MarketOffersContainer::getOffersForTab(
        *gameRunner->getController<IElectorsController>(), gameRunner->currentTableId(), tab);
}

std::vector<MarketRowPiece::Params> MarketPopUp::getOffers(ItemsTabs tab) const
{
    std::vector<MarketRowPiece::Params> rows;
    // The list lasts only as long as the loop. Each row keeps its own hold on its offer. The index
    // also counts offers that are then left out, so the catalogue's second offer gets the second
    // picture even when it stands alone.
    for (int index = 0; const Own<MarketOffer>& offer : catalogueOffers(tab)) {
        MarketRowPiece::Params row{.itemLabel = ItemTabsTranslation::getTranslation(tab),
            .relatedOffer = offer,
            .pieceStyle = RowPieceStyling::getProperStyle(offer->paymentCurrency),
            .sprite = SpritesParameters::tryGetParams(index++, getParametersListForTab(tab)),
            .tutorial = tutorialOffers.has_value()};
        // An offer with an item shows the item's name and picture instead of those of the tab.
        if (const ItemRef item = offer->getFirstPurchaseItem()) {
            row.sprite = gameRunner->renderingApi()->itemsRendering().getMarketSpriteParametersForItem(*item);
            row.itemLabel = Translation::_(item->displayName);
        }
        offer->beautifyPrice();
        if (listsOffer(offer->productId)) rows.push_back(std::move(row));
    }
    return rows;
}

const std::vector<SpritesParameters>* MarketPopUp::getParametersListForTab(ItemsTabs tab) const
{
    // Only banknotes have pictures by position; elsewhere an offer without an item may end up with
    // none.
    return tab == ItemsTabs::Banknotes ? &spritesContainer->banknotesSprites : nullptr;
}

Task<> MarketPopUp::showDailyVideoRowFlyAnimation(TransactionBenefit benefit)
{
    canBeClosed = false;
    // Restores closing on every way out, but only after the refresh below, as it runs at the end
    // of the scope.
    const ScopeExit landed([this] { canBeClosed = true; });
    co_await showFlyAnimation(DailyVideoOneRow::ITEM_ID, benefit, *gameRunner->worldIconStorage);
    // The market may be gone by now. A new log-in takes its board first.
    if (exists() && activePopUp() == Ref(this) && gameRunner) refreshInstantiatedOffers();
}

}
