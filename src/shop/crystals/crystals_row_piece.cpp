/*
 * Makes the rows for crystal packs and fills them with amount, name and price. instantiateOffers
 * binds each new row through assignParams, which stores the params and the route, and a tap hands
 * the stored product to the route. The picture is set apart from that, by setupSprite, which uses
 * the stored params and so needs a bound row.
 */
#include "shop/crystals/crystals_row_piece.h"

#include "backend/config/pricelist_manager.h"
#include "engine/scene/template.h"
#include "runtime/util/numbers_format.h"
#include "shell/widgets/candy_button.h"
#include "shop/crystals/crystals_route.h"
#include "shop/payments/product_id.h"
#include "world/board_view/merge_item_sprite_viewer.h"

namespace quarrytide {

std::vector<Ref<IPurchaseRowPiece>> CrystalsRowPiece::instantiateOffers(const Template& piece,
    const std::vector<Params>& offersList, const Ref<SceneObject>& parent, const Ref<CrystalsRoute>& route)
{
    std::vector<Ref<IPurchaseRowPiece>> rows;
    for (const Params& params : offersList) {
        const auto row = piece.instantiate<CrystalsRowPiece>(parent);
        row->assignParams(params, route);
        rows.emplace_back(row);
    }
    return rows;
}

void CrystalsRowPiece::assignParams(Params offerParams, Ref<CrystalsRoute> connectedRoute)
{
    if (!object()) return;
    currentParams = std::move(offerParams);
    currentRoute = connectedRoute;
    currentButton = titleButton;
    // The product is read without a check, so the params must carry one.
    itemID = currentParams.realMoneyProduct->id;
    object()->setName(itemID);

    // The amount comes from the price list, not from the params. If the list has no such id, the
    // label keeps its text.
    if (const Purchase* pack = PricelistManager::Instance().getProductById(itemID))
        itemAmount->setText("x" + NumbersFormat::formatLongNumber(pack->benefit.crystals));
    itemName->setText(currentParams.itemLabel);
    initPrice(itemID);
    // Drops the listener of an earlier binding, so that one tap starts one purchase.
    titleButton->signalOnClick.RemoveAllListeners();
    titleButton->signalOnClick.AddListener(
        this, [this] { currentRoute->startRealMoneyPurchaseRoute(currentParams.realMoneyProduct); });
}

void CrystalsRowPiece::initPrice(const std::string& productId) const
{
    // Without a known price the button keeps the text it had.
    if (const auto price = ProductId::priceById(productId)) titleButton->setButtonText(price->ToString());
}

Ref<SceneObject> CrystalsRowPiece::iconTransform() const
{
    return itemSprite->object();
}

void CrystalsRowPiece::setupSprite()
{
    itemSprite->setupSpriteWithParameters(currentParams.sprite);
}

}
