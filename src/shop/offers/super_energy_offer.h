#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Much energy, for a player who has run out of it and bought none. The offer flies over the board, and a tap opens it.

namespace quarrytide {

class IFlyBonusController;

class SuperEnergyOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "SuperEnergyOffer";

    SuperEnergyOfferInfo()
        : ThemedOfferInfo(SaleType::SuperEnergyOffer)
    {
    }
};

class SuperEnergyOfferPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "SuperEnergyOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> energyAmount;

private:
    void initContents() override;
};

class SuperEnergyOfferSaleRoute final : public ThemedOfferRouteOf<SaleType::SuperEnergyOffer, SuperEnergyOfferPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    static bool checkCondition(bool isEnergyBought);
    void plan() override;
    void onPurchaseEnd(bool success) override;

    Ref<IFlyBonusController> saleFlyLogic; // None in a world without flying offers.
};

}
