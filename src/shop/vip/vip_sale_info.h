#pragma once

#include "shop/sales/base_sale_info.h"

namespace quarrytide {

// For an hour, in both worlds, the player is invited to become a VIP. Its product is never paid for: the pop-up sells
// the subscriptions.
class VipSaleInfo final : public BaseSaleInfo {
public:
    static constexpr auto SALE_ID = "vip";

    std::string getSaleId() const override { return SALE_ID; }
    SaleType getSaleType() const override { return SaleType::VipAccount; }
    void initPurchaseId() override;

    bool isStartConditionFullFilled() override;
    int64_t getDuration() const override;
    int64_t getSameSaleInterval() const override;
    bool isSaleStartForMultiplyTable() const override { return true; }
    bool isSaleEndForMultiplyTable() const override { return true; }

    std::string getSaleButtonPrefabId() const override { return "VipOffer"; }
    void createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback) override;
    MiniRoute getCustomRoute() const override;
    void onSaleFinish() override;
    void resetSale() override;
};

}
