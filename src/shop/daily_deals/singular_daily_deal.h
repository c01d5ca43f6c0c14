#pragma once

#include "shop/daily_deals/daily_deals_utils.h"
#include "shop/market/basic_in_game_offer.h"

namespace quarrytide {

// The deal of one day. It costs real money, and its contents come from the price list.
class SingularDailyDeal final : public BasicInGameOffer<SingularDailyDeal> {
public:
    static Own<SingularDailyDeal> createDailyDeal(const PaymentProductId& product)
    {
        const auto deal = make<SingularDailyDeal>();
        deal->sellForRealMoney(PurchaseMainContent::DailyDeal, product);
        return deal;
    }

    std::string getAdProductId(const std::string& baseId) const override { return "DailyDeal:" + baseId; }
    void postTransaction() override { DailyDealsUtils::setBought(); }
};

}
