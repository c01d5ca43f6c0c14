/*
 * Builds the market's catalogue rows and shows each offer as locked, sold out or for sale. The
 * lock and the stock choose a style, the style chooses the button, and only a row for sale gets a
 * tap that starts a purchase through its route. The same assignment runs again after a purchase,
 * so it has to undo what the last one left. Pictures are set apart from it, by setupSprite().
 */
#include "popups/market/market_row_piece.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "engine/scene/template.h"
#include "popups/market/market_offer.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_button.h"
#include "shell/widgets/state_layout.h"
#include "shop/market/chest_info.h"
#include "shop/market/i_market_routing.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

std::vector<Ref<IPurchaseRowPiece>> MarketRowPiece::instantiateOffers(const Template& piece,
    const std::vector<Params>& offersList, const Ref<SceneObject>& parent, const Ref<IMarketRouting>& route)
{
    std::vector<Ref<IPurchaseRowPiece>> rows;
    for (const Params& params : offersList) {
        const auto row = piece.instantiate<MarketRowPiece>(parent);
        row->assignParams(params, route);
        rows.emplace_back(row);
    }
    return rows;
}

// The params come by value because reAssignParams() passes currentParams itself; by reference, the
// move would be from the object into itself.
void MarketRowPiece::assignParams(Params params, Ref<IMarketRouting> route)
{
    if (!object()) return;
    currentParams = std::move(params);
    currentRoute = route;
    MarketOffer& offer = *currentParams.relatedOffer;
    // Written into the offer itself, so the badge, the label and the purchase all see the price of
    // 0.
    if (currentParams.tutorial) offer.price = 0;

    itemID = offer.productId;
    object()->setName(itemID);
    itemName->setText(currentParams.itemLabel);
    lockedTitle->setText(offer.getUnlockTitle());

    const bool isUnlocked = offer.isAvailableByLevel();
    const int left = currentParams.tutorial ? MarketOffer::UNLIMITED : offer.getQuantityLeft();
    showAmounts(isUnlocked, left);
    attention->setActive(isUnlocked && left > 0 && offer.price == 0);
    currentInfoButton = infoButton;
    // A locked offer hands over no item, so its contents aren't given away.
    ChestInfo::trySetInfoButton(infoButton, isUnlocked ? offer.getFirstPurchaseItem() : ItemRef(), route->gameRunner);

    // The lock is checked before the stock, so a locked offer without stock shows as locked. Both
    // early exits leave the row without a purchase.
    if (!isUnlocked) return showStyle(RowPieceStyles::LockedByLevel);
    if (left == 0) return showStyle(RowPieceStyles::Unavailable);
    // The style comes before the price, which is written on the button chosen here.
    showStyle(currentParams.pieceStyle);
    showPrice();
    bindOneTap([this] { currentRoute->startInnerPurchase(currentParams.relatedOffer); });
}

void MarketRowPiece::showStyle(RowPieceStyles style)
{
    // Taken off the old button before the change. Otherwise each new assignment would add one more
    // purchase to the same tap.
    if (currentButton) currentButton->signalOnClick.RemoveAllListeners();
    tabsLayout->setState(style);
    currentButton = getButton(style);
}

Ref<CandyButton> MarketRowPiece::getButton(RowPieceStyles style) const
{
    switch (style) {
    case RowPieceStyles::Coins:
        return banknotesButton;
    case RowPieceStyles::Crystals:
        return goldButton;
    case RowPieceStyles::Ads:
        return videoButton;
    case RowPieceStyles::Unavailable:
        return unavailableButton;
    case RowPieceStyles::LockedByLevel:
        return lockedButton;
    default:
        return titleButton;
    }
}

// Nobody counts what is still wrapped.
void MarketRowPiece::showAmounts(bool isUnlocked, int left) const
{
    // With 3 left, the stock and itemAmount show. Without a limit only itemAmountWithoutStock
    // does, and on a locked row none of them.
    const bool hasStock = left != MarketOffer::UNLIMITED;
    itemQuantityLeft->setText(std::to_string(left));
    itemQuantityLeft->object()->parent()->setActive(isUnlocked && hasStock);
    const std::string amount = "x" + NumbersFormat::formatLongNumber(currentParams.relatedOffer->getAmount());
    for (const auto& label : {itemAmount, itemAmountWithoutStock}) label->setText(amount);
    itemAmount->object()->setActive(isUnlocked && hasStock);
    itemAmountWithoutStock->object()->setActive(isUnlocked && !hasStock);
}

void MarketRowPiece::showPrice() const
{
    const MarketOffer& offer = *currentParams.relatedOffer;
    // Checked before the price, so an offer for ads says "Watch" even at a price of 0.
    if (offer.paymentCurrency == PaymentCurrency::Ads) return currentButton->setButtonText(Translation::_("Watch"));
    if (offer.price != 0) return currentButton->setCoinsQuantity(offer.price);

    showWordForPrice(Translation::_("Free"));
}

Ref<SceneObject> MarketRowPiece::iconTransform() const
{
    return itemSprite->object();
}

// A locked row keeps the wrapped parcel that its layout shows.
void MarketRowPiece::setupSprite()
{
    if (!currentParams.relatedOffer->isAvailableByLevel()) return;
    // Takes the parcel off first, as the params may be none.
    itemSprite->sprite->picture = nullptr;
    itemSprite->setupSpriteWithParameters(currentParams.sprite);
}

}
