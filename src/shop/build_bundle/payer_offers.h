#pragma once

#include "shop/build_bundle/payer_group.h"

namespace quarrytide {

// The base of a set of offers whose price follows what the player usually spends.
class PayerOffers : public Object {
public:
    std::vector<PayerGroup> payerGroups;
    OrderedMap<std::string, std::string> offersIdsDict; // From a child product's id to its price point.

    const PayerGroup* getPayerGroupByPaymentsSum(int sum) const; // The first group that fits, or null.

protected:
    void init();
    virtual void initOffersDictionary() = 0;
    virtual void initPayerGroups() = 0;
    std::optional<DailyOffer> generateOfferByExtraId(const std::string& extraId) const;

private:
    void validatePurchases() const; // Logs each product that the price list lacks.
};

}
