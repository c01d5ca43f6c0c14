#pragma once

#include "engine/scene/template.h"
#include "popups/market/items_tabs.h"
#include "popups/market/market_row_piece.h"
#include "shell/tools/inspector_storage.h"
#include "shop/market/purchases_pop_up_base.h"

namespace quarrytide {

class BackwardTimer;
class BoxCollider;
class MarketSpriteContainer;
class MergeGameRunner;
class ScrollView;
class StateLayout;
class Table;
class UTweenable;
class UTweenManager;

// The market's window: five tabs of offers, and the countdown to their refresh. There is one at a time; MarketRoute
// opens it.
class MarketPopUp final : public PurchasesPopUpBase {
public:
    static constexpr auto SCENE = "MarketPopUp";
    static constexpr int REFRESH_COST = 49; // In crystals.
    static void layOut(Ref<SceneObject> root);

    static Ref<MarketPopUp> activePopUp(); // A market that has begun to close doesn't count.

    // Opens the market and calls back. An open market is handed to the route instead, without the callback. The task
    // ends with the pop-up, as that of PopUp::show() does.
    static Task<bool> createPopUp(Ref<IMarketRouting> route, Ref<GameScene> parent, Fill<MarketPopUp> callback,
        ItemsTabs tab, std::optional<std::vector<std::string>> overrideOffers = {});

    // Set by the layout.
    Template marketPiece, dailyVideoOneRow, shopBundleOneRow, dailyDealOneRow, royalBundleOneRow;
    Ref<Panel> itemsScroll;
    Ref<ScrollView> uiScrollView;
    Ref<BoxCollider> scrollViewCollider;
    Ref<Table> itemsGrid;
    Ref<CandyButton> refreshButton;
    Ref<BackwardTimer> refreshTimer;
    Ref<GGButton> banknotesButton, ingredientsButton, chestButton, specialButton, bundlesButton;
    Ref<StateLayout> tabsLayout;
    Ref<UTweenManager> manager;
    Ref<UTweenable> scrollNode;
    InspectorStorage<ItemsTabs, Ref<SceneObject>> attentionsContainer;

    Ref<IMarketRouting> connectedRoute; // The newest of the routes that wait for the pop-up.
    BehaviorSubjectRepeat<ItemsTabs> currentTab{ItemsTabs::Banknotes};
    Own<ISubjectContext> context; // It ends when the market closes.
    bool canBeClosed = true;

    void loaded();
    void onClickedTab(ItemsTabs tab);
    void refreshInstantiatedOffers();
    void animateScroll(float duration, Ref<SceneObject> target); // The duration is in seconds.
    Task<> showDailyVideoRowFlyAnimation(TransactionBenefit benefit);
    void closeAfterPurchase(); // Ends the connected route and hides the pop-up.

    bool tryToClose() override;
    void destroyed() override;

private:
    void init(Ref<IMarketRouting> route, ItemsTabs tab);
    void retarget(Ref<IMarketRouting> route, ItemsTabs tab);
    void beginClosing();
    void showRefreshOffer();
    void instantiateOffersForTab(const Ref<SceneObject>& container, ItemsTabs tab);
    void addSpecialOffers(const Ref<SceneObject>& container, ItemsTabs tab);
    size_t countSpecialOffers(ItemsTabs tab) const;
    std::vector<Own<MarketOffer>> catalogueOffers(ItemsTabs tab) const;
    std::vector<MarketRowPiece::Params> getOffers(ItemsTabs tab) const;
    const std::vector<SpritesParameters>* getParametersListForTab(ItemsTabs tab) const;
    void checkAttention() const;

    Ref<MergeGameRunner> gameRunner;
    Own<MarketSpriteContainer> spritesContainer;
    bool isClosing = false;
};

}
