/*
 * Declares the energy flash sale, whose info guards the start by launch count, whose route reacts
 * to energy shortages, and whose pop-up shows two amounts.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Energy and chests of crops, for a player who has run out of energy.

namespace quarrytide {

class EnergyFlashSaleOfferInfo final : public ThemedOfferInfo {
public:
    // SuperEnergyOfferSaleRoute also uses this id, to hold its own offer back while this sale is
    // active.
    static constexpr auto SALE_ID = "EnergyFlash";
    // The launch limit is inclusive, so the third launch qualifies.
    static constexpr int MIN_LEVEL = 3, MIN_LAUNCH = 3;

    EnergyFlashSaleOfferInfo()
        : ThemedOfferInfo(SaleType::EnergyFlash)
    {
    }
    bool isStartConditionFullFilled() override;
};

class EnergyFlashSalePopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "EnergyFlashSalePopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> energyAmount, ingredientAmount;

private:
    void initContents() override;
};

class EnergyFlashSaleRoute final : public ThemedOfferRouteOf<SaleType::EnergyFlash, EnergyFlashSalePopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);
};

}
