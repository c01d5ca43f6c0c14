#include "shop/build_bundle/build_bundle_offer.h"

#include "board/model/merge_item.h"
#include "shop/payments/payments_manager.h"

namespace quarrytide {

BuildBundleOffer::BuildBundleOffer(IBehaviorSubjectReadonly<int> purchaseCount)
    : info(make<BuildBundleOfferInfo>())
{
    info->initDiscount(purchaseCount);
    calculateBaseMaxRarity(); // The market may renew the offer below a choice that is under way.
}

void BuildBundleOffer::calculateBaseMaxRarity()
{
    const float worth = info->offerPrice * (1 + info->discount.value());
    const float crystalsWorth = static_cast<float>(info->crystalsAmount) / PaymentsManager::CRYSTALS_PER_DOLLAR;
    slotBaseMaxRarity = MergeItem::dollarRarity(worth - crystalsWorth) * 0.5f;
}

}
