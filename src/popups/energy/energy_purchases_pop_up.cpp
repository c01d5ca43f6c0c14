/*
 * Lists the lottery's ticket and the world's energy offers as rows of one scrolling table.
 * createPopUp() fills in the route, the sprites and a tutorial's list before its callback runs.
 * The callback then calls init() and onLoadOffers(), in that order, since the ticket takes the
 * callback that init() stores. After each purchase attempt the route calls
 * refreshInstantiatedOffers(), which redraws the rows or rebuilds them.
 */
#include "popups/energy/energy_purchases_pop_up.h"

#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "economy/lottery/energy_lottery_manager.h"
#include "popups/energy/energy_market_route.h"
#include "popups/energy/energy_purchase.h"
#include "popups/energy/energy_purchase_row_piece.h"
#include "popups/energy/lottery_offer_widget.h"
#include "shell/layouts/place.h"
#include "world/board_view/market_sprite_container.h"
#include "world/composition/world_icon_storage.h"

#include <algorithm>

namespace quarrytide {

Task<bool> EnergyPurchasesPopUp::createPopUp(
    Own<EnergyMarketRoute> route, Ref<GameScene> parent, OfferIds overrideOffers, Fill<EnergyPurchasesPopUp> callback)
{
    return show<EnergyPurchasesPopUp>(parent, [=](Ref<EnergyPurchasesPopUp> popUp) {
        popUp->tutorialOffers = overrideOffers;
        popUp->connectedRoute = route;
        popUp->spritesContainer = &*route->gameRunner->worldIconStorage->marketSprites;
        // The callback comes last, because it builds the rows and they read the three fields
        // above.
        callback(popUp);
    });
}

void EnergyPurchasesPopUp::init(CallbackSuccess onLotteryEnd)
{
    lotteryCallback = std::move(onLotteryEnd);
    // The list is drawn in a panel of its own, one step from the pop-up's depth.
    itemsScroll->depth = myDepth + 1;
}

std::string EnergyPurchasesPopUp::tableId() const
{
    return connectedRoute->gameRunner->currentTableId();
}

bool EnergyPurchasesPopUp::hasLottery() const
{
    return EnergyLotteryManager::Instance().availableOnTable(tableId());
}

void EnergyPurchasesPopUp::onLoadOffers()
{
    // A purchase may end after the pop-up has gone, and its refresh can still arrive here.
    if (!object()) return;
    itemsTable->object()->destroyChildren();
    // The list is cleared along with the objects, so that no destroyed row is refreshed later.
    instantiatedOffers.clear();
    // A tutorial can ask for the ticket by its id even on a table where the lottery isn't
    // available.
    if (hasLottery() || (tutorialOffers && listsOffer(LotteryOfferWidget::ITEM_ID))) addLotteryRow();
    addOfferRows();
    for (const auto& row : instantiatedOffers) row->setupSprite();

    // Three offers alone are centered. With the ticket they make four rows, and the list starts at
    // the left.
    scrollView->contentPivot = instantiatedOffers.size() <= COUNT_FOR_CENTERED_ALIGN ? Pivot::Center : Pivot::Left;
    ListParts{scrollView, itemsTable}.refresh();
}

void EnergyPurchasesPopUp::addLotteryRow()
{
    const auto lotteryWidget = lotteryOfferWidgetPrefab.instantiate<LotteryOfferWidget>(itemsTable->object());
    lotteryWidget->init(this, connectedRoute->gameRunner, lotteryCallback);
    instantiatedOffers.push_back(lotteryWidget);
}

void EnergyPurchasesPopUp::addOfferRows()
{
    const auto offers = EnergyPurchase::getCorrectPurchases(tableId());
    for (size_t i = 0; i < offers.size(); ++i) {
        const Own<EnergyPurchase>& offer = offers[i];
        // The index still counts an offer that is skipped. When the small-change offer is missing,
        // the pack keeps sprite 1 and the video sprite 2.
        if (!offer || !listsOffer(offer->productId)) continue;
        const EnergyPurchaseRowPiece::Params params{
            .itemLabel = Translation::_("Energy"),
            .relatedPurchase = offer,
            .pieceStyle = RowPieceStyling::getProperStyle(offer->paymentCurrency),
            .sprite = SpritesParameters::tryGetParams(static_cast<int>(i), &spritesContainer->energySprites),
            .tutorial = tutorialOffers.has_value(),
        };
        const auto row = energyPiece.instantiate<EnergyPurchaseRowPiece>(itemsTable->object());
        row->assignParams(params, connectedRoute);
        instantiatedOffers.push_back(row);
    }
}

void EnergyPurchasesPopUp::refreshInstantiatedOffers()
{
    const auto offers = std::ranges::count_if(
        EnergyPurchase::getCorrectPurchases(tableId()), [](const auto& offer) { return static_cast<bool>(offer); });
    // Suppose the ticket and three offers make four rows, and a purchase leaves too few coins for
    // the small-change offer. Now 2 + 1 differs from 4, so the rows are built anew.
    if (offers + (hasLottery() ? 1 : 0) != std::ssize(instantiatedOffers)) return onLoadOffers();
    for (const auto& row : instantiatedOffers) row->reAssignParams();
}

}
