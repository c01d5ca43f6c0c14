#pragma once

#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyButton;
class CandyLabel;
struct PaymentProductId;

// Shows the price of a game without interstitials, and the crystals that come with it.
class TurnOffAdsPopUp final : public PopUp {
public:
    static constexpr auto SCENE = "TurnOffAdsPopUp";
    static void layOut(Ref<SceneObject> root);
    static Task<bool> createPopUp(PaymentProductId productId, Fill<TurnOffAdsPopUp> callback); // Over the open scene.

    // Set by the layout.
    Ref<CandyButton> buyButton;
    Ref<CandyLabel> crystalsLabel;

    SignalVoid onBuyClick;

    void init(const PaymentProductId& productId);
    void purchaseSuccess();

private:
    void initRewards(const PaymentProductId& productId);
};

}
