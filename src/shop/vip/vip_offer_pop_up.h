#pragma once

#include "shop/sales/sale_pop_up.h"

namespace quarrytide {

class BackwardTimer;
class StateLayout;
class VipBuyButton;

enum class VipOfferPopUpStyle { Free = 0, SevenDaysOneMonth = 1 };

// Sells VIP's two subscriptions, and gives half an hour for a video. It closes as soon as the player has chosen, so the
// result reaches its route after it has gone.
class VipOfferPopUp final : public SalePopUp {
public:
    static constexpr auto SCENE = "VipOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    // Set by the layout.
    Ref<VipBuyButton> buyButton7Days, buyButton1Month;
    Ref<CandyButton> adButton;
    Ref<BackwardTimer> offerTimer;
    Ref<StateLayout> stateLayout;

private:
    void init() override;
    void initButton(VipBuyButton& button, const std::string& subscriptionId);
    void onRvClick();
};

}
