/*
 * Sets up the bundle's market card from the player's level and the current offer, and opens the
 * main pop-up on a tap. The callback given to that pop-up sets the card up again, so its discount
 * follows the offer.
 */
#include "shop/build_bundle/royal_bundle_one_row.h"

#include "board/game/merge_game_runner.h"
#include "engine/scene/template.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/build_bundle/build_bundle_main_pop_up_route.h"
#include "shop/market/i_market_routing.h"

namespace quarrytide {

Ref<IPurchaseRowPiece> RoyalBundleOneRow::instantiateRoyalBundle(
    const Template& rowTemplate, Ref<SceneObject> parent, Ref<IMarketRouting> route)
{
    const auto row = rowTemplate.instantiate<RoyalBundleOneRow>(parent);
    row->itemID = "RoyalBundle";
    row->assignParams(route);
    return row;
}

void RoyalBundleOneRow::assignParams(Ref<IMarketRouting> route)
{
    if (!object() || !route) return;
    // Each redraw passes here again. Without the removal, the listeners would pile up and one tap
    // would start several routes.
    openButton->signalOnClick.RemoveAllListeners();
    currentRoute = route;

    const bool isUnlocked = route->gameRunner->currentPlayerLevel() >= BuildBundleManager::UNLOCK_LEVEL;
    stateLayout->setState(isUnlocked ? RoyalBundleOneRowStyle::Unlocked : RoyalBundleOneRowStyle::Locked);
    if (isUnlocked) {
        currentButton = openButton;
        openButton->signalOnClick.AddListener(this, &RoyalBundleOneRow::openBuildBundle);
    }

    const auto& offer = BuildBundleManager::Instance().bundleOffer;
    if (!offer) openButton->setEnabled(false);
    // The discount is hidden both without an offer and at a share of 0.
    discountContainer->setActive(offer && offer->info->discount.value() > 0);
    if (offer) discountAmount->setText(offer->info->discountText());
}

void RoyalBundleOneRow::openBuildBundle()
{
    // The card may be gone by the time the callback runs, so the reference is tested first.
    const auto redraw = [self = Ref(this)] {
        if (self) self->reAssignParams();
    };
    BuildBundleMainPopUpRoute::startRoute(
        GameScene::activeScene(), currentRoute->gameRunner, &BuildBundleManager::Instance(), redraw, {});
}

}
