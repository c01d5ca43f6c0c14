#pragma once

#include "shop/build_bundle/build_bundle_route.h"
#include "shop/build_bundle/bundle_chest_chosen_pop_up.h"

namespace quarrytide {

// Lets the player choose the bundle's chests, and leads back to the main pop-up with them. Closing ends the chain
// without a call of its callback.
class BundleChestChosenPopUpRoute final : public BuildBundleRoute<BundleChestChosenPopUpRoute, BundleChestChosenPopUp> {
    void connectSignals() override;
    void onConfirmButtonClick(BuildBundleParams par);
};

}
