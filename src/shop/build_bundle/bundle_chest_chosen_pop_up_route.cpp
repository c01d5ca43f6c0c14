/*
 * Passes a confirmed choice to the main pop-up's route, along with the same runner, manager and
 * callback, so that the chain can go on from there.
 */
#include "shop/build_bundle/bundle_chest_chosen_pop_up_route.h"

#include "shop/build_bundle/build_bundle_main_pop_up_route.h"

namespace quarrytide {

void BundleChestChosenPopUpRoute::connectSignals()
{
    currentPopUp->signalOnConfirmClick.AddListener(this, &BundleChestChosenPopUpRoute::onConfirmButtonClick);
}

void BundleChestChosenPopUpRoute::onConfirmButtonClick(BuildBundleParams par)
{
    BuildBundleMainPopUpRoute::startRoute(
        GameScene::activeScene(), gameRunner, bundleManager, callbackVoid, std::move(par));
}

}
