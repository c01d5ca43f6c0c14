/*
 * Runs VIP's card in the crystals shop: it sets up the two buy buttons, starts one purchase at
 * most, then hands the result to the shop's route and finishes the VIP sale. The listener for the
 * result holds the route and not the card, so it doesn't need the card to be there still.
 */
#include "shop/vip/vip_offer_row_piece.h"

#include "engine/scene/template.h"
#include "shop/crystals/crystals_route.h"
#include "shop/sales/sale_manager.h"
#include "shop/vip/vip_buy_button.h"
#include "shop/vip/vip_manager.h"
#include "shop/vip/vip_sale_info.h"

#include <utility>

namespace quarrytide {

namespace {

void onVipRowPurchaseEnd(const Ref<CrystalsRoute>& route, bool success)
{
    if (route) {
        route->autoClose = true;
        route->itemBought(success);
    }
    // More than one active sale may have this id, so the loop runs until none is found. It relies
    // on finishActiveSale() to make the sale inactive.
    SaleManager& sales = SaleManager::Instance();
    while (const auto sale = sales.getActiveSaleById(VipSaleInfo::SALE_ID)) sales.finishActiveSale(sale);
}

}

Ref<VipOfferRowPiece> VipOfferRowPiece::InstantiateVipOffer(
    const Template& prefab, Ref<SceneObject> parent, Ref<CrystalsRoute> route)
{
    const auto row = prefab.instantiate<VipOfferRowPiece>(parent);
    row->assignParams(route);
    return row;
}

void VipOfferRowPiece::assignParams(Ref<CrystalsRoute> route)
{
    if (!object()) return;
    connectedRoute = route;
    itemID = VipSaleInfo::SALE_ID;
    currentButton = buyButton7Days->_button;
    initButton(*buyButton1Month, VipManager::MONTH_SUBSCRIPTION);
    initButton(*buyButton7Days, VipManager::WEEK_SUBSCRIPTION);
}

void VipOfferRowPiece::initButton(VipBuyButton& button, const std::string& subscriptionId)
{
    button.init(subscriptionId);
    // reAssignParams() comes through here again with the same buttons, and without this one click
    // would call buy() once for each pass.
    button.signalOnClick().RemoveAllListeners();
    button.signalOnClick().AddListener(this, [this, subscriptionId] { buy(subscriptionId); });
}

void VipOfferRowPiece::buy(const std::string& subscriptionId)
{
    // Nothing sets the flag back, so the first click on either button is the only one this card
    // acts on, even if the purchase fails.
    if (std::exchange(isBuying, true)) return;
    const Signal<bool> signalOnPurchaseEnd;
    signalOnPurchaseEnd.AddUnownedListener(
        [route = connectedRoute](bool success) { onVipRowPurchaseEnd(route, success); });
    forget(VipManager::Instance().buyPremium(subscriptionId, signalOnPurchaseEnd));
}

}
