#pragma once

#include "economy/records/currencies.h"
#include "engine/core/task.h"
#include "runtime/util/callback_success.h"

namespace quarrytide {

class CrystalsMarketPopUp;
class GameScene;
class MergeGameRunner;
struct InAppProduct;
struct InGameEventInfo;

// The flow behind the crystals shop. There is one at a time. Its caller hears once, on every way out, whether anything
// was bought.
class CrystalsRoute final : public Object {
public:
    // Opens the shop. When it is open already, the earlier caller gets false and the new one takes the shop over.
    // Without an open world it answers false, and calls nobody back.
    static bool startRoute(
        PurchaseReferer referer, Own<InGameEventInfo> eventInfo, CallbackSuccess onRouteEnd, bool autoClose);

    Ref<CrystalsMarketPopUp> connectedPopUp;
    Ref<MergeGameRunner> gameRunner;
    bool autoClose = false; // When set, the first result of a purchase closes the shop.

    void startRealMoneyPurchaseRoute(Own<InAppProduct> realMoneyProduct);
    void itemBought(bool result);

private:
    Task<> showEnergyMarketPopUp(Ref<GameScene> scene); // It shows the crystals shop.
    void onPopUpOpened(Ref<CrystalsMarketPopUp> popUp);
    void onRouteEnded();

    PurchaseReferer referer;
    Own<InGameEventInfo> eventInfo;
    CallbackSuccess onRouteEnd;
    bool itemWasBought = false;
    bool isBuying = false;
};

}
