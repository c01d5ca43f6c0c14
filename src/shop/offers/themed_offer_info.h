#pragma once

#include "shop/offers/themed_offer.h"
#include "shop/sales/base_sale_info.h"

namespace quarrytide {

// The description of a themed offer, read from its row in the table of ThemedOffer.
class ThemedOfferInfo : public BaseSaleInfo {
public:
    explicit ThemedOfferInfo(SaleType type)
        : offer(ThemedOffer::of(type))
    {
    }

    std::string getSaleId() const override { return offer.saleId; }
    SaleType getSaleType() const override { return offer.type; }
    std::string getSaleButtonPrefabId() const override { return offer.isInstant() ? "" : offer.buttonId; }
    int64_t getDuration() const override { return offer.duration; }
    int64_t getSameSaleInterval() const override { return offer.interval; }
    bool isStartConditionFullFilled() override;

    void initPurchaseId() override;
    std::optional<PaymentProductId> getPurchaseId() override; // An instant offer chooses anew for each question.
    std::optional<MergeItemBenefit> getFirstItem() override;

    void createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback) override;
    MiniRoute getCustomRoute() const override;
    void onSaleFinish() override; // The next start shows itself again.
    void resetSale() override;

private:
    const ThemedOffer& offer;
};

}
