#pragma once

#include "shop/build_bundle/build_bundle_main_pop_up.h"
#include "shop/build_bundle/build_bundle_route.h"

namespace quarrytide {

// Shows the royal bundle. It leads on to the choice of chests, or sells the bundle once they are chosen.
class BuildBundleMainPopUpRoute final : public BuildBundleRoute<BuildBundleMainPopUpRoute, BuildBundleMainPopUp> {
    void connectSignals() override;
    void chooseClick(const BuildBundleParams& param);
    Task<> purchaseButtonClick(BuildBundleParams param);
    void onClose();
};

}
