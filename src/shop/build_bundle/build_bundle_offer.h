#pragma once

#include "shop/build_bundle/build_bundle_offer_info.h"

namespace quarrytide {

// The royal bundle that is on offer now. What its price leaves after the crystals is shared between two chest slots.
class BuildBundleOffer {
public:
    explicit BuildBundleOffer(IBehaviorSubjectReadonly<int> purchaseCount);

    const Own<BuildBundleOfferInfo> info;
    float slotBaseMaxRarity = 0; // Each slot's half of the budget, in units of rarity.

    const PayerGroup& getOfferVariant() const { return info->currentPayerGroup; }
    void calculateBaseMaxRarity();
};

}
