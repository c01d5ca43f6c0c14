/*
 * Declares the crown sale: its info adds a start condition to the common ones, its route counts
 * items on the board, and its pop-up shows how many crowns are sold.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Crowns, for a player who has several items of a high level that wait for their equals.

namespace quarrytide {

class CrownSaleInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "Crown";
    static constexpr int MIN_LEVEL = 5;

    CrownSaleInfo()
        : ThemedOfferInfo(SaleType::Crown)
    {
    }
    bool isStartConditionFullFilled() override;
};

class CrownSalePopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "CrownSalePopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> crownAmount;

private:
    void initContents() override;
};

class CrownSaleRoute final : public ThemedOfferRouteOf<SaleType::Crown, CrownSalePopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    // These limits concern items on the board and are separate from MIN_LEVEL of the info, though
    // both levels are 5. Both are inclusive.
    static constexpr int MinItemsCount = 2, MinItemsLevel = 5;

    static bool checkCondition(const MergeGameRunner& gameRunner);
};

}
