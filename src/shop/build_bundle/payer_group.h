#pragma once

#include "economy/records/full_price_list.h"

namespace quarrytide {

// A product for real money, with what it gives.
struct DailyOffer {
    PaymentProductId productId;
    TransactionBenefit gift;

    // None when the price list lacks the price point. When it only lacks the child, the price point itself is offered.
    static std::optional<DailyOffer> create(const std::string& pricePoint, const std::string& extraId);
    std::string ToString() const { return productId.ToString(); }
};

// The players whose purchases come to a range of dollars, and what they are offered.
struct PayerGroup {
    int minPurchasesSum = 0;
    int maxPurchasesSum = 0;
    bool isUnlimitedMaxSum = false;
    std::vector<DailyOffer> offers;

    bool isBelongToThisGroup(int sum) const
    {
        return minPurchasesSum <= sum && (isUnlimitedMaxSum || sum <= maxPurchasesSum);
    }
    std::string ToString() const; // Such as "5 - 9" or "20+".
    bool operator==(const PayerGroup& other) const; // The offers play no part.
};

}
