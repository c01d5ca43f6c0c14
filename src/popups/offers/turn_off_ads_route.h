#pragma once

#include "engine/core/task.h"

namespace quarrytide {

class TurnOffAdsPopUp;
struct PaymentProductId;

// Offers the purchase that ends all interstitials, right after the player has watched one.
struct TurnOffAdsRoute {
    static PaymentProductId& productId(); // What the offer sells.

    static bool canDisableAds();
    static Task<> startRoute(); // Ends when the offer has closed, and at once when it isn't allowed.
    static Task<bool> showPopUp();

private:
    static Task<> buyTurnOffAds(Ref<TurnOffAdsPopUp> popUp);
};

}
