#pragma once

#include "data/translations/lazy_translation.h"
#include "shop/market/basic_in_game_offer.h"

namespace quarrytide {

// A bundle of the market that costs real money. It can be bought any number of times.
class ShopBundleOffer final : public BasicInGameOffer<ShopBundleOffer> {
public:
    TranslationKey bundleLabel;
    int crystalsValue = 0; // What the bundle is said to be worth.

    static Own<ShopBundleOffer> createShopBundle(
        TranslationKey label, int crystalsValue, const PaymentProductId& product)
    {
        const auto bundle = make<ShopBundleOffer>();
        bundle->bundleLabel = label;
        bundle->crystalsValue = crystalsValue;
        bundle->sellForRealMoney(PurchaseMainContent::Bundle, product);
        return bundle;
    }

    std::string getAdProductId(const std::string& baseId) const override { return "ShopBundle:" + baseId; }
};

}
