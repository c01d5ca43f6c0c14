/*
 * Declares the hero sale, with a route that judges the merged item and a pop-up with two layouts.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Chests and crowns, for a player who is two merges away from a hero.

namespace quarrytide {

class StateLayout;

class HeroBoostOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "HeroBoost";
    // LEVEL_DIFF is the exact distance to the top of the group, not a maximum, so an item one
    // level below the top doesn't count.
    static constexpr int MIN_LEVEL = 4, LEVEL_DIFF = 2;

    HeroBoostOfferInfo()
        : ThemedOfferInfo(SaleType::HeroBoost)
    {
    }
};

// The pop-up picks ThreeItem when the sale's crystal amount is above zero, and TwoItem otherwise.
enum class HeroBoostSalePopUpState { TwoItem = 0, ThreeItem = 1 };

class HeroBoostPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "HeroBoostOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> crystalAmount, chestAmount, crownAmount;
    Ref<StateLayout> itemsState;

private:
    void initContents() override;
};

class HeroBoostOfferRoute final : public ThemedOfferRouteOf<SaleType::HeroBoost, HeroBoostPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    static bool checkCondition(const MergeItem& merged);
};

}
