#pragma once

#include "runtime/subjects/behavior_subject.h"
#include "runtime/subjects/subject_context.h"
#include "shop/build_bundle/build_bundle_params.h"
#include "shop/build_bundle/payer_offers.h"

#include <array>

namespace quarrytide {

// The terms on which this player gets the royal bundle: its price, its crystals, its discount and the chests to pick
// from. The price follows the player's average purchase at the time when the info is made.
class BuildBundleOfferInfo final : public PayerOffers {
public:
    static constexpr std::array discounts{
        0.3f, 0.3f, 0.1f, 0.1f}; // By the number of bundles bought; then there is none.

    BehaviorSubject<float> discount{0}; // The share by which the bundle is worth more than its price.
    PayerGroup currentPayerGroup;
    PaymentProductId paymentProductId;
    float offerPrice = 0; // In dollars.
    int crystalsAmount = 0;
    std::vector<BuildBundleChest> buildBundleChestList;

    void made() override;
    bool isForSale() const { return !currentPayerGroup.offers.empty(); } // False when the price list lacks the product.
    void initDiscount(IBehaviorSubjectReadonly<int> purchaseCount);
    std::string discountText() const; // Such as -30%.

private:
    void initOffersDictionary() override;
    void initPayerGroups() override;
    void initOfferDiscount(int offerBoughtCount);
    static std::vector<BuildBundleChest> getBuildBundleChestList();

    const Own<ManualSubjectContext> context = make<ManualSubjectContext>();
};

}
