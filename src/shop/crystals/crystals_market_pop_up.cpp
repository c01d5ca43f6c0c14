/*
 * Picks the crystal packs that can be sold now and shows them as rows, after a VIP row if VIP can
 * be offered. createPopUp stores the route and the sprites before it runs the callback, as
 * building the rows needs both. loaded makes the first selection and the rows.
 * refreshInstantiatedOffers selects again, then either rebinds the present rows or builds the list
 * anew.
 */
#include "shop/crystals/crystals_market_pop_up.h"

#include "backend/config/pricelist_manager.h"
#include "board/game/merge_game_runner.h"
#include "data/translations/translation.h"
#include "engine/ui/panel.h"
#include "popups/market/market_offers_container.h"
#include "shop/crystals/crystals_route.h"
#include "shop/market/offer_card.h"
#include "shop/payments/payments_manager.h"
#include "shop/payments/product_id.h"
#include "shop/vip/vip_manager.h"
#include "shop/vip/vip_offer_row_piece.h"
#include "world/board_view/market_sprite_container.h"
#include "world/composition/world_icon_storage.h"

namespace quarrytide {

namespace {
// A pack needs an entry in the price list that gives crystals, a store product, and a price that
// is not flagged as too cheap for this player. The null check comes first, because the benefit is
// read through the pointer.
bool isCrystalsPackOnSale(const std::string& id)
{
    const Purchase* pack = PricelistManager::Instance().getProductById(id);
    return pack && pack->benefit.crystals > 0 && ProductId::getInAppProduct(id)
        && !PaymentsManager::Instance().hasPlayerTooCheapPrice(id);
}
}

Task<bool> CrystalsMarketPopUp::createPopUp(
    Ref<CrystalsRoute> route, Ref<GameScene> parent, Fill<CrystalsMarketPopUp> callback)
{
    return show<CrystalsMarketPopUp>(parent, [=](Ref<CrystalsMarketPopUp> popUp) {
        popUp->connectedRoute = route;
        popUp->itemsScroll->depth = GameScene::NextDepth();
        popUp->spritesContainer = route->gameRunner->worldIconStorage->marketSprites;
        if (callback) callback(popUp);
    });
}

void CrystalsMarketPopUp::loaded()
{
    initAvailableOffers();
    setupOffers();
}

void CrystalsMarketPopUp::refreshInstantiatedOffers()
{
    initAvailableOffers();
    // The pack ids are counted against all built rows, the VIP row included. Six packs beside a
    // VIP row make 6 against 7, so the list is built anew; equal counts just rebind the rows.
    if (availableCrystalsOffers.size() != instantiatedOffers.size()) return setupOffers();
    for (const auto& row : instantiatedOffers) row->reAssignParams();
}

void CrystalsMarketPopUp::initAvailableOffers()
{
    availableCrystalsOffers.clear();
    // The ids keep the order of the container's list, and a pack's position here later selects its
    // picture.
    for (const char* id : MarketOffersContainer::availableCrystalsOffers)
        if (isCrystalsPackOnSale(id)) availableCrystalsOffers.emplace_back(id);
}

void CrystalsMarketPopUp::setupOffers()
{
    itemsGrid->object()->destroyChildren();
    // The rows have just been destroyed with the grid's children, so the references to them must
    // go as well.
    instantiatedOffers.clear();
    // The VIP row is made before the packs, which puts it first both in the grid and in the list
    // of rows.
    TrySetupVip();
    const auto packs =
        CrystalsRowPiece::instantiateOffers(offerPiece, getOffers(), itemsGrid->object(), connectedRoute);
    instantiatedOffers.insert(instantiatedOffers.end(), packs.begin(), packs.end());
    for (const auto& row : instantiatedOffers) row->setupSprite();
    OfferCard::arrangeShelf({uiScrollView, itemsGrid});
}

void CrystalsMarketPopUp::TrySetupVip()
{
    if (!VipManager::isFeatureEnabled() || !VipManager::Instance().canBeOffered()) return;
    instantiatedOffers.emplace_back(
        VipOfferRowPiece::InstantiateVipOffer(vipOfferPiece, itemsGrid->object(), connectedRoute));
}

std::vector<CrystalsRowPiece::Params> CrystalsMarketPopUp::getOffers() const
{
    std::vector<CrystalsRowPiece::Params> offers;
    for (int index = 0; const std::string& id : availableCrystalsOffers) {
        // The index moves on even for a pack that is then left out, so a picture belongs to a
        // position. If the second of three packs is not listed, the third still gets the picture
        // with index 2.
        const SpritesParameters* sprite = SpritesParameters::tryGetParams(index++, &spritesContainer->goldSprites);
        if (listsOffer(id)) offers.push_back({Translation::_("Crystals"), ProductId::getInAppProduct(id), sprite});
    }
    return offers;
}

}
