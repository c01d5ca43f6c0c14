/*
 * Declares the harvest sale. The info adds no start condition of its own, so the need for crops is
 * checked in the route alone, before it tries to start the sale.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Energy, crystals and chests of crops, for a player whose heroes wait for crops.

namespace quarrytide {

class HarvestSeasonOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "HarvestSeason";
    static constexpr int MIN_LEVEL = 4;

    HarvestSeasonOfferInfo()
        : ThemedOfferInfo(SaleType::HarvestSeason)
    {
    }
};

class HarvestSeasonPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "HarvestSeasonOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> energyAmount, crystalAmount, ingredientAmount;

private:
    void initContents() override;
};

// SaleType::HarvestSeason must be the type that HarvestSeasonOfferInfo gives its base, as it links
// the route to that sale.
class HarvestSeasonOfferRoute final : public ThemedOfferRouteOf<SaleType::HarvestSeason, HarvestSeasonPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);
};

}
