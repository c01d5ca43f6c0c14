#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class LimitedOffer;
class MarketPopUp;
class MergeGameRunner;
class ObjectDeliveryController;

// The flow behind the market, as its pop-up and its rows see it.
class IMarketRouting : public virtual Object {
public:
    Ref<MarketPopUp> connectedPopUp;
    Ref<MergeGameRunner> gameRunner;

    virtual ObjectDeliveryController& deliveryController() const = 0;
    virtual void startInnerPurchase(Own<LimitedOffer> offer) = 0;
    virtual Task<> refreshMarket(int crystalsCost) = 0; // Ends the period of the limited offers early.
    virtual void onMarketRefreshed() = 0; // Starts a new period.
    virtual void sendPurchasedItemsToTable() = 0;
    virtual void callCallback() = 0; // Tells the caller that the flow has ended. Only the first call counts.
};

}
