/*
 * Sets up the offers in a fixed order: the dictionary, the groups, then the check against the
 * price list. Groups may be built with generateOfferByExtraId, which reads the dictionary.
 */
#include "shop/build_bundle/payer_offers.h"

#include "backend/config/pricelist_manager.h"
#include "engine/core/log.h"

namespace quarrytide {

void PayerOffers::init()
{
    initOffersDictionary();
    initPayerGroups();
    validatePurchases();
}

const PayerGroup* PayerOffers::getPayerGroupByPaymentsSum(int sum) const
{
    // Both bounds are inclusive, so for ranges 5 - 9 and 9 - 15 a sum of 9 gets whichever comes
    // first.
    for (const PayerGroup& group : payerGroups)
        if (group.isBelongToThisGroup(sum)) return &group;
    return nullptr;
}

std::optional<DailyOffer> PayerOffers::generateOfferByExtraId(const std::string& extraId) const
{
    const std::string* pricePoint = offersIdsDict.get(extraId);
    return pricePoint ? DailyOffer::create(*pricePoint, extraId) : std::nullopt;
}

void PayerOffers::validatePurchases() const
{
    for (const auto& [extraId, pricePoint] : offersIdsDict) {
        const PaymentProductId product{pricePoint, extraId};
        if (!PricelistManager::Instance().getPurchaseBenefit(product))
            logException("[Caught] Purchase is missing " + product.ToString());
    }
}

}
