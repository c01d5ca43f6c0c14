#pragma once

#include "shop/sales/i_sale_factory.h"
#include "shop/sales/i_sale_info.h"

namespace quarrytide {

// The usual answers of a sale's description. What the sale gives is read from the price list.
class BaseSaleInfo : public ISaleInfo, public ISaleFactory {
public:
    ISaleInfo& getSaleInfo() override { return *this; }

    void initPurchaseId() override { }
    std::optional<PaymentProductId> getPurchaseId() override { return getCurrentTablePaymentProductId(); }
    std::optional<TransactionBenefit> getSaleBenefit(const std::string&) override { return {}; }
    int getDiscountAmount() override { return 0; }
    int getCrystalAmount() override;
    int getBanknotesAmount() override;
    int getEntityTypeAmount(EntityType type) override;
    // Both are the gift's last item. A sale that shows two items overrides the first.
    std::optional<MergeItemBenefit> getFirstItem() override { return getSecondItem(); }
    std::optional<MergeItemBenefit> getSecondItem() override;
    int getFirstItemAmount() override;
    int getSecondItemAmount() override;

    bool isStartConditionFullFilled() override { return true; }
    std::optional<SaleLimit> saleLimits() const override { return {}; }
    int64_t getDuration() const override { return 0; }
    BackendTime getFixedEndTime() const override;
    bool shouldFinishOnExpire() const override { return true; }
    bool isSaleStartForMultiplyTable() const override { return false; }
    bool isSaleEndForMultiplyTable() const override { return false; }
    JSONObject getSaleParameters() const override { return JSONObject(); }
    void onSaleStart() override { initPurchaseId(); }
    void onSaleFinish() override; // Records the moment in the history.

    std::string getSaleButtonPrefabId() const override { return {}; }

    // What the price list pays for the product. A child product that it doesn't know pays as its price point does.
    const TransactionBenefit* getGift();

protected:
    static float averageCheck(); // The mean of the player's last five payments, in dollars.
    std::optional<PaymentProductId> getCurrentTablePaymentProductId() const;
};

}
