/*
 * Declares the bonus worker sale as three parts: the info names the sale type, the route watches
 * the board, and the pop-up shows the amount.
 */
#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Bonus workers, for a player who has used one up or has no worker free.

namespace quarrytide {

class BonusWorkerOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "BonusWorkerOffer";

    BonusWorkerOfferInfo()
        : ThemedOfferInfo(SaleType::BonusWorker)
    {
    }
};

class BonusWorkerOfferPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "BonusWorkerOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> bonusWorkerAmount;

private:
    void initContents() override;
};

// The template arguments bind the sale type to its pop-up, so the type must match the one
// BonusWorkerOfferInfo passes to its base.
class BonusWorkerOfferSaleRoute final : public ThemedOfferRouteOf<SaleType::BonusWorker, BonusWorkerOfferPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);
};

}
