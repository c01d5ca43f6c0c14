#pragma once

#include "engine/scene/template.h"
#include "runtime/util/callback_success.h"
#include "shop/market/purchases_pop_up_base.h"

namespace quarrytide {

class EnergyMarketRoute;
class MarketSpriteContainer;
class ScrollView;
class Table;

// The energy market: the lottery's ticket where the lottery runs, and then the world's energy offers.
class EnergyPurchasesPopUp : public PurchasesPopUpBase {
public:
    using OfferIds = std::optional<std::vector<std::string>>;

    static constexpr auto SCENE = "EnergyMarketPopUp";
    static void layOut(Ref<SceneObject> root);

    static constexpr size_t COUNT_FOR_CENTERED_ALIGN = 3; // More rows than these begin at the left.

    // With ids, only those offers are listed, and they are free. The task ends as that of PopUp::show() does.
    static Task<bool> createPopUp(Own<EnergyMarketRoute> route, Ref<GameScene> parent, OfferIds overrideOffers,
        Fill<EnergyPurchasesPopUp> callback);

    // Set by the layout.
    Template energyPiece, lotteryOfferWidgetPrefab;
    Ref<Panel> itemsScroll;
    Ref<Table> itemsTable;
    Ref<ScrollView> scrollView;

    void init(CallbackSuccess onLotteryEnd);
    void onLoadOffers(); // Builds the rows.
    void refreshInstantiatedOffers(); // Draws the rows again, or builds them anew when their number has changed.

private:
    bool hasLottery() const;
    void addLotteryRow();
    void addOfferRows();
    std::string tableId() const;

    Own<EnergyMarketRoute> connectedRoute;
    const MarketSpriteContainer* spritesContainer = nullptr; // It belongs to the world's icons.
    CallbackSuccess lotteryCallback;
};

}
