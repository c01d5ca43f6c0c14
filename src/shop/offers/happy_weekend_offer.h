#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Energy, crystals and coins, from Saturday morning until Sunday afternoon on the device's clock.

namespace quarrytide {

class HappyWeekendOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "HappyWeekend";
    static constexpr int MIN_LEVEL = 4;
    static constexpr int START_AT_HOURS = 8, DURATION_HOURS = 30;
    static constexpr int END_AT_HOURS = START_AT_HOURS + DURATION_HOURS - 24; // On the second day.
    static constexpr int DAY_OF_WEEK_FIRST = 6, DAY_OF_WEEK_SECOND = 0; // Saturday and Sunday.

    HappyWeekendOfferInfo()
        : ThemedOfferInfo(SaleType::HappyWeekend)
    {
    }
    int64_t getDuration() const override; // What is left of this weekend's offer.
    bool isSaleStartForMultiplyTable() const override { return true; }
    int getDiscountAmount() override;
};

class HappyWeekendPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "HappyWeekendOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> energyAmount, crystalAmount, banknotesAmount, discountAmount;

private:
    void initContents() override;
};

class HappyWeekendOfferRoute final : public ThemedOfferRouteOf<SaleType::HappyWeekend, HappyWeekendPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    static void checkCondition(Runner gameRunner);
};

}
