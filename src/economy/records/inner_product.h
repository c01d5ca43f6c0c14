/*
 * Describes one bundle with its prices, its contents and its id. FullPriceList keeps these by
 * productId and drops an entry whose id is empty or already taken.
 */
#pragma once

#include "data/records/or_null.h"
#include "economy/records/transaction_benefit.h"

namespace quarrytide {

// A bundle that the price list sells for coins or crystals.
struct InnerProduct : JSONSupport {
    int coinsPrice = 0;
    int crystalsPrice = 0;
    TransactionBenefit benefit;
    std::string productId;

    const std::string& fullProductId() const { return productId; }
    void fields(Fields& f) override
    {
        f("coinsPrice", coinsPrice, ifNotZero);
        f("crystalsPrice", crystalsPrice, ifNotZero);
        f("benefit", benefit);
        f("productId", orNull(productId));
    }
};

}
