#pragma once

#include "shop/sales/base_sale_info.h"

namespace quarrytide {

// What the three starter packs share. They start by themselves, are sold in the main world only, and wait for a last
// chance when their time is over.
class StarterPackInfo : public BaseSaleInfo {
public:
    struct Terms {
        std::string saleId; // It is the id of its icon, too.
        PaymentProductId productId;
        int64_t duration = 0, sameSaleInterval = 0;
    };

    explicit StarterPackInfo(Terms terms)
        : terms(std::move(terms))
    {
    }

    std::string getSaleId() const final { return terms.saleId; }
    SaleType getSaleType() const final { return SaleType::StarterPack; }
    void initPurchaseId() final;
    int64_t getDuration() const final { return terms.duration; }
    int64_t getSameSaleInterval() const final { return terms.sameSaleInterval; }
    bool shouldFinishOnExpire() const final { return false; }
    std::string getSaleButtonPrefabId() const final { return terms.saleId; }
    void createPopUp(Ref<MergeWorldSceneBase> scene, Own<Sale> saleInDelegate, CallbackVoid callback) final;
    MiniRoute getCustomRoute() const final;
    void resetSale() final { }

protected:
    bool hasEndedBefore() const; // It was bought or given up, or its time is over.

private:
    Terms terms;
};

}
