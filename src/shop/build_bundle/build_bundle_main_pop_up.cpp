/*
 * Fills the royal bundle's pop-up from the route's current offer and from the choices in param,
 * and signals what the player wants next. The gift in param decides the mode: without one the main
 * button leads to the choice of chests, with one it buys. Both signals leave through leaveWith,
 * which also hides the pop-up.
 */
#include "shop/build_bundle/build_bundle_main_pop_up.h"

#include "engine/ui/panel.h"
#include "shell/widgets/candy_button.h"
#include "shop/build_bundle/build_bundle_main_pop_up_route.h"
#include "shop/build_bundle/build_bundle_one_chest_row.h"
#include "shop/payments/product_id.h"

namespace quarrytide {

Task<bool> BuildBundleMainPopUp::createPopUp(Ref<GameScene> scene, Ref<BuildBundleMainPopUpRoute> connectedRoute,
    Fill<BuildBundleMainPopUp> callback, BuildBundleParams param)
{
    return show<BuildBundleMainPopUp>(scene, [=](Ref<BuildBundleMainPopUp> popUp) {
        // The route must be set before init, which reads the offer through it. The callback comes
        // last and so receives a filled pop-up.
        popUp->connectedRoute = connectedRoute;
        popUp->init(param);
        if (callback) callback(popUp);
    });
}

void BuildBundleMainPopUp::init(BuildBundleParams shown)
{
    param = std::move(shown);
    tutorialPanel->depth = myDepth + 1;
    // The manager must have an offer at this point; updateBundleOffer leaves bundleOffer null when
    // nothing is for sale.
    const BuildBundleOfferInfo& info = *connectedRoute->bundleManager->bundleOffer->info;
    initDiscount(info);
    initCrystalsAmount(info);
    initPrice();
    initChests();
    initButtonSignals();
}

void BuildBundleMainPopUp::initDiscount(const BuildBundleOfferInfo& info)
{
    discountContainer->setActive(info.discount.value() > 0);
    discountAmount->setText(info.discountText());
}

void BuildBundleMainPopUp::initCrystalsAmount(const BuildBundleOfferInfo& info)
{
    // Once there is a gift its own crystals count, because the gift is what the payment is made
    // for.
    cristalAmountLabel->setText("x" + std::to_string(param.gift ? param.gift->crystals : info.crystalsAmount));
}

void BuildBundleMainPopUp::initPrice()
{
    chooseButton->object()->setActive(!param.gift);
    buyButton->object()->setActive(param.gift.has_value());
    buyButton->setButtonText(ProductId::priceText(param.product.productId));
}

void BuildBundleMainPopUp::initChests()
{
    for (const auto& [row, slot] : {std::pair(slotsRowFirst, param.slotFirst), {slotsRowSecond, param.slotSecond}})
        if (slot.chosenChest) row->initCell(connectedRoute->gameRunner, 0, slot.chosenChest, true, {}, true);
}

void BuildBundleMainPopUp::initButtonSignals()
{
    // A tap on a slot leads to the choice in both modes, so chests that were already chosen can
    // still be changed.
    for (const auto& row : {slotsRowFirst, slotsRowSecond}) row->changeButtonListener([this] { clickOnPlus(); });
    if (param.gift)
        buyButton->signalOnClick.AddListener(this, &BuildBundleMainPopUp::purchaseClick);
    else
        chooseButton->signalOnClick.AddListener(this, &BuildBundleMainPopUp::clickOnMainButton);
}

// The buttons still take taps while the pop-up slides out.
void BuildBundleMainPopUp::leaveWith(const Signal<BuildBundleParams>& signal)
{
    // Without this check a second tap would send the signal again, and could start a second
    // payment.
    if (hideStarted()) return;
    signal.Invoke(param);
    hide();
}

}
