#pragma once

#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"
#include "services/analytics/in_game_event_info.h"

#include <optional>
#include <vector>

namespace quarrytide {

class EnergyPurchase;
class EnergyPurchasesPopUp;
class GameScene;
class MergeGameRunner;

// Sells energy for the open world. It answers once, on every way out: true at the first purchase or lottery prize, and
// false when the market goes without one. The market stays open after a purchase, and comes back after the lottery.
class EnergyMarketRoute : public Object {
public:
    using OfferIds = std::optional<std::vector<std::string>>;

    // Outside a world nothing opens, the callback is never called, and the answer is none.
    static Own<EnergyMarketRoute> startRoute(
        PurchaseReferer referer, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd);
    // For tutorials: the market lists only these offers, and they are free.
    static Own<EnergyMarketRoute> startRoute(
        PurchaseReferer referer, OfferIds overrideOffers, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd);

    EnergyMarketRoute(Ref<MergeGameRunner> gameRunner, PurchaseReferer referer, Own<InGameEventInfo> eventInfo,
        CallbackSuccess onRouteEnd);

    const Ref<MergeGameRunner> gameRunner;
    Ref<EnergyPurchasesPopUp> connectedPopUp;
    Completion<>
        onEnergyMarketInitialized; // Set when the rows are built, or when it is certain that they never will be.

    void startInnerPurchase(Own<EnergyPurchase> purchase);

private:
    Task<> showMarket(OfferIds overrideOffers);
    void connect(Ref<EnergyPurchasesPopUp> popUp);
    Task<> postTransaction(Own<EnergyPurchase> purchase);
    void lotteryResult(bool result);
    void callCallback(bool result);
    void onClose() { report(hasSold); }
    void report(bool result);

    const Ref<GameScene> scene;
    const PurchaseReferer referer;
    Own<InGameEventInfo> eventInfo;
    CallbackSuccess onRouteEnd;
    bool hasSold = false; // The player may close the market before the energy has landed.
};

}
