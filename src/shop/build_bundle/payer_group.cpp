/*
 * Builds an offer from the price list, and prints and compares payer groups by their range.
 */
#include "shop/build_bundle/payer_group.h"

#include "backend/config/pricelist_manager.h"

namespace quarrytide {

std::optional<DailyOffer> DailyOffer::create(const std::string& pricePoint, const std::string& extraId)
{
    const Purchase* purchase = PricelistManager::Instance().priceList.getPaymentPurchaseById(pricePoint);
    if (!purchase) return {};
    // The id names the child only when its benefit is given, so product and gift match.
    if (const ExtraBenefit* child = purchase->getChildProduct(extraId))
        return DailyOffer{{pricePoint, extraId}, child->benefit};
    return DailyOffer{{pricePoint}, purchase->benefit};
}

std::string PayerGroup::ToString() const
{
    return std::to_string(minPurchasesSum) + (isUnlimitedMaxSum ? "+" : " - " + std::to_string(maxPurchasesSum));
}

bool PayerGroup::operator==(const PayerGroup& other) const
{
    // The upper bound counts even when both groups are unlimited.
    return minPurchasesSum == other.minPurchasesSum && maxPurchasesSum == other.maxPurchasesSum
        && isUnlimitedMaxSum == other.isUnlimitedMaxSum;
}

}
