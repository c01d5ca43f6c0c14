#pragma once

#include "shop/store/i_purchasable_product.h"

namespace quarrytide {

enum class PaymentCategory { InApp = 0 };

// Something that the store sells once: a pack of crystals, or a price point at which offers are sold.
struct InAppProduct : IPurchasableProduct {
    bool isNonConsumable = false;
    PaymentCategory category = PaymentCategory::InApp;

    static Own<InAppProduct> create(const InAppPrice& price)
    {
        const auto product = make<InAppProduct>();
        product->price = product->virtualPrice = price;
        return product;
    }
};

}
