/*
 * Declares the pop-up that owns the crystals shop's list: the templates and widgets come from the
 * layout, the route and sprites from createPopUp. The private methods select the packs and build
 * the rows, and are driven by loaded and refreshInstantiatedOffers.
 */
#pragma once

#include "engine/scene/template.h"
#include "shop/crystals/crystals_row_piece.h"
#include "shop/market/purchases_pop_up_base.h"

namespace quarrytide {

class MarketSpriteContainer;
class ScrollView;
class Table;

// The crystals shop: packs of crystals, and VIP, for real money. CrystalsRoute opens it.
class CrystalsMarketPopUp final : public PurchasesPopUpBase {
public:
    static constexpr auto SCENE = "CrystalsMarketPopUp";
    static void layOut(Ref<SceneObject> root);

    static Task<bool> createPopUp(Ref<CrystalsRoute> route, Ref<GameScene> parent, Fill<CrystalsMarketPopUp> callback);

    // Set by the layout.
    Template offerPiece, vipOfferPiece;
    // This is the panel of uiScrollView itself. Its depth is assigned when the pop-up opens.
    Ref<Panel> itemsScroll;
    Ref<ScrollView> uiScrollView;
    Ref<Table> itemsGrid;

    void loaded();
    void refreshInstantiatedOffers();

private:
    void initAvailableOffers();
    void setupOffers();
    void TrySetupVip();
    std::vector<CrystalsRowPiece::Params> getOffers() const;

    Ref<CrystalsRoute> connectedRoute;
    Own<MarketSpriteContainer> spritesContainer;
    // The ids that passed the sale checks in the latest selection. VIP is not among them.
    std::vector<std::string> availableCrystalsOffers;
};

}
