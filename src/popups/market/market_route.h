#pragma once

#include "economy/records/currencies.h"
#include "popups/market/items_tabs.h"
#include "runtime/util/callback_success.h"
#include "shop/market/i_market_routing.h"

namespace quarrytide {

class GameScene;
struct InGameEventInfo;

// The flow behind one opening of the market. It carries out the purchases, keeps the bought items back until the
// market closes, and tells its caller once, on every way out, whether anything was bought.
class MarketRoute final : public IMarketRouting {
public:
    static constexpr auto MARKET_REFRESH_PRODUCT_ID = "refresh-market";

    // Opens the market, or takes the open one over. Without an open world it answers none, and calls nobody back.
    static Own<MarketRoute> startRoute(PurchaseReferer referer, ItemsTabs tab, Own<InGameEventInfo> eventInfo,
        CallbackSuccess onRouteEnd, bool autoClose);

    // Set when the pop-up's buttons work. For a market that was open already, or never opens, only when the route ends.
    Completion<> onMarketInitialized;
    bool autoClose = false; // When set, the first result of a purchase closes the market.

    ObjectDeliveryController& deliveryController() const override;
    void startInnerPurchase(Own<LimitedOffer> offer) override;
    Task<> refreshMarket(int crystalsCost) override;
    void onMarketRefreshed() override;
    void sendPurchasedItemsToTable() override;
    void callCallback() override;

private:
    Task<> run(Ref<GameScene> onScene, ItemsTabs tab);
    void initButtons(Ref<MarketPopUp> popUp);
    bool canProcess(const LimitedOffer& offer, int quantityAtTap); // From another tab, it opens the market again.
    Task<> postTransaction(Own<LimitedOffer> offer);
    void itemBought(bool result);

    PurchaseReferer referer;
    Own<InGameEventInfo> eventInfo;
    CallbackSuccess onRouteEnd;
    Own<ObjectDeliveryController> delivery;
    ItemsTabs nativeRouteStartedFrom = ItemsTabs::None; // The tab on which the last purchase began.
    bool itemWasBought = false;
    bool isRefreshing = false;
};

}
