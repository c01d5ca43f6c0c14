/*
 * Turns bundle offers into market rows and starts a purchase or opens the details when a row is
 * tapped. instantiateOffers makes a row from the template for each offer and binds it through
 * assignParams, which stores the offer, the route and the item id. The tap handlers and
 * setupSprite read those stored values, so a row has to be bound before they run.
 */
#include "shop/bundles/shop_bundle_one_row.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "shell/widgets/candy_button.h"
#include "shop/bundles/shop_bundle_offer.h"
#include "shop/bundles/shop_bundle_pop_up.h"
#include "shop/market/i_market_routing.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

std::vector<Ref<IPurchaseRowPiece>> ShopBundleOneRow::instantiateOffers(const Template& piece,
    const std::vector<Own<ShopBundleOffer>>& offers, const Ref<SceneObject>& parent, const Ref<IMarketRouting>& route)
{
    std::vector<Ref<IPurchaseRowPiece>> rows;
    for (const auto& offer : offers) {
        const auto row = piece.instantiate<ShopBundleOneRow>(parent);
        row->assignParams(offer, route);
        rows.emplace_back(row);
    }
    return rows;
}

void ShopBundleOneRow::assignParams(Own<ShopBundleOffer> offer, Ref<IMarketRouting> route)
{
    // A row without a scene object is left as it was, since the widgets used below would be gone
    // too.
    if (!object()) return;
    currentOffer = std::move(offer);
    currentRoute = route;
    itemID = currentOffer->productId;
    object()->setName(itemID);
    itemName->setText(Translation::_(currentOffer->bundleLabel));

    // A bundle without a store product counts as 0 left, which hides the buy button and shows the
    // unavailable one. With 3 left it is the other way round, and the label reads "3".
    const int left = currentOffer->realMoneyProduct ? currentOffer->getQuantityLeft() : 0;
    itemQuantityLeft->setText(std::to_string(left));
    // The label's parent is switched, so that whatever surrounds the number disappears along with
    // it.
    itemQuantityLeft->object()->parent()->setActive(left != ShopBundleOffer::UNLIMITED);
    buyButton->setButtonText(currentOffer->getPrice());
    buyButton->object()->setActive(left > 0);
    unavailableButton->object()->setActive(left == 0);
    currentButton = left > 0 ? buyButton : unavailableButton;
    if (left > 0) bindOneTap([this] { currentRoute->startInnerPurchase(currentOffer); });

    currentInfoButton = infoButton;
    // The row can be bound repeatedly. Without this, one tap would open a pop-up for every binding
    // so far.
    infoButton->signalOnClick.RemoveAllListeners();
    infoButton->signalOnClick.AddListener(this, &ShopBundleOneRow::openInfoPopUp);
}

void ShopBundleOneRow::openInfoPopUp()
{
    ShopBundlePopUp::createPopUp(GameScene::activeScene(), currentOffer);
}

Ref<SceneObject> ShopBundleOneRow::iconTransform() const
{
    return bundleSprite->object();
}

void ShopBundleOneRow::setupSprite()
{
    bundleSprite->picture = currentRoute->gameRunner->worldIconStorage->shopBundleStorage.getIcon(itemID);
}

}
