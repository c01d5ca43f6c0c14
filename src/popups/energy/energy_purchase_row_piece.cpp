/*
 * Draws one energy offer as a card and sends its tap to the route. assignParams() does the whole
 * drawing and can be repeated: it ends the subscriptions of the last one, fills the labels, and
 * then shows either a price button or the sold-out state. A sold-out video starts a countdown that
 * calls reAssignParams(), and so the card redraws itself.
 */
#include "popups/energy/energy_purchase_row_piece.h"

#include "data/translations/translation.h"
#include "popups/energy/energy_market_route.h"
#include "popups/energy/energy_purchase.h"
#include "popups/energy/offer_countdown.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

void EnergyPurchaseRowPiece::assignParams(Params params, Ref<EnergyMarketRoute> route)
{
    // The old countdown must end before anything else, even if the card is gone. Otherwise it
    // could redraw a card that has since been given another state.
    context->unsubscribeAll();
    if (!object()) return;
    // The parameters come by value, so reAssignParams() can pass in currentParams itself.
    currentParams = std::move(params);
    currentRoute = route;
    const Own<EnergyPurchase> offer = currentParams.relatedPurchase;
    // The price is changed on the offer itself, which is the same object that the tap hands to the
    // route. The purchase is therefore free as well, and not just its label.
    if (currentParams.tutorial) offer->price = 0;

    itemID = offer->productId;
    itemName->setText(currentParams.itemLabel);
    itemAmount->setText("x" + NumbersFormat::formatLongNumber(offer->getAmount()));

    const int left = currentParams.tutorial ? LimitedOffer::UNLIMITED : offer->getQuantityLeft();
    itemQuantityLeft->object()->parent()->setActive(left != LimitedOffer::UNLIMITED);
    itemQuantityLeft->setText(std::to_string(left));
    attention->setActive(left > 0 && offer->price == 0);
    timerContainer->setActive(left == 0 && offer->paymentCurrency == PaymentCurrency::Ads);
    // A sold-out card leaves here, so this drawing binds no purchase to it.
    if (left == 0) return showSoldOut(*offer);

    // The style comes first, because showPrice() writes on the button that takeStyle() selects.
    takeStyle(currentParams.pieceStyle);
    showPrice(*offer);
    bindOneTap([route, offer] { route->startInnerPurchase(offer); });
}

Ref<CandyButton> EnergyPurchaseRowPiece::getButton(RowPieceStyles style) const
{
    switch (style) {
    case RowPieceStyles::Coins:
        return banknotesButton;
    case RowPieceStyles::Ads:
        return videoButton;
    case RowPieceStyles::Unavailable:
        return unavailableButton;
    default:
        return titleButton;
    }
}

// Layout and currentButton change together, so that the price lands on the button of the state
// being shown.
void EnergyPurchaseRowPiece::takeStyle(RowPieceStyles style)
{
    tabsLayout->setState(style);
    currentButton = getButton(style);
}

void EnergyPurchaseRowPiece::showPrice(const EnergyPurchase& offer)
{
    // The pack shows its coins here. A price of 0 gets a word instead: "Watch" for a video, even
    // in a tutorial, and "Free" for the rest.
    if (offer.price > 0) return currentButton->setCoinsQuantity(offer.price);
    showWordForPrice(Translation::_(offer.paymentCurrency == PaymentCurrency::Ads ? _("Watch") : _("Free")));
}

// A video is also out of stock while none is loaded. Its row then looks again each second.
void EnergyPurchaseRowPiece::showSoldOut(const EnergyPurchase& offer)
{
    takeStyle(RowPieceStyles::Unavailable);
    if (offer.paymentCurrency != PaymentCurrency::Ads) return;
    unavailableButton->setButtonText("");
    startOfferCountdown(*centeredTimer, offer.getNextCooldownExpire(), context, [this] { reAssignParams(); });
}

Ref<SceneObject> EnergyPurchaseRowPiece::iconTransform() const
{
    return itemSprite->object();
}

// The sprite is set once after the rows are built. A redraw leaves it alone.
void EnergyPurchaseRowPiece::setupSprite()
{
    itemSprite->setupSpriteWithParameters(currentParams.sprite);
}

}
