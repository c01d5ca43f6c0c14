#pragma once

#include "shop/offers/themed_offer_info.h"
#include "shop/offers/themed_offer_pop_up.h"
#include "shop/offers/themed_offer_route.h"

// Two more of the piece of a factory or a hero that the player has just merged, at a price that follows its worth.

namespace quarrytide {

class MergeItemSpriteViewer;

class SpecialMergeOfferInfo final : public ThemedOfferInfo {
public:
    static constexpr auto SALE_ID = "SpecialMergeOffer";
    static constexpr int ITEMS = 2;

    SpecialMergeOfferInfo()
        : ThemedOfferInfo(SaleType::SpecialMerge)
    {
    }
    bool isStartConditionFullFilled() override { return getPurchaseId().has_value(); }
    void initPurchaseId() override; // Without an item, or for one that is too dear, there is no product.
    int getDiscountAmount() override;
    std::optional<TransactionBenefit> getSaleBenefit(const std::string& tableId) override;
};

class SpecialMergeOfferPopUp final : public ThemedOfferPopUp {
public:
    static constexpr auto SCENE = "SpecialMergeOfferPopUp";
    static void layOut(Ref<SceneObject> root);

    Ref<CandyLabel> itemAmount, crystalAmount, discountAmount;
    Ref<MergeItemSpriteViewer> itemSptite, itemInTile;

private:
    void initContents() override;
    std::string rewardTableId() const override;
};

class SpecialMergeOfferSaleRoute final : public ThemedOfferRouteOf<SaleType::SpecialMerge, SpecialMergeOfferPopUp> {
public:
    static void registerOffer(Scene scene, Runner gameRunner);

private:
    static constexpr int MIN_LEVEL = 5;

    static bool checkCondition(const MergeItem& merged);
};

}
